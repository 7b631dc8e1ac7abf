/** "Sea over Sand" as its two colours; the second is empty for a name of one. */
export function splitName(name: unknown): [string, string] {
  const [first = '', second = ''] = typeof name === 'string' ? name.split(/\s*(?:\/|over)\s*/i) : []
  return [first, second]
}

/** "Sea / Sand" */
export const shortName = (name = '') => name.replace('over', '/') || 'Custom Color'
