/**
 * Checks trimmed legal names for at least two characters, and first names also for inner
 * whitespace; "" means valid.
 */
export function legalFirstNameError(name: string): string {
  const trimmed = name.trim()
  if (trimmed.length < 2) return 'Please enter full name'
  return /\s/.test(trimmed) ? 'No spaces allowed' : ''
}

export const legalLastNameError = (name: string) => (name.trim().length < 2 ? 'Please enter full name' : '')
