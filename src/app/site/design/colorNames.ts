/** Splits "Sea over Sand" into its two colours. The second is empty if there is only one. */
export function splitName(name: unknown): [string, string] {
  const [first = '', second = ''] = typeof name === 'string' ? name.split(/\s*(?:\/|over)\s*/i) : []
  return [first, second]
}

/** "Sea / Sand" */
export const shortName = (name = '') => name.replace('over', '/') || 'Custom Color'
