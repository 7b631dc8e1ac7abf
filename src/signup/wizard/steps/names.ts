import { plainName } from '../../questions/plainName'

/** A name in Latin letters, including accented ones, with hyphens, apostrophes and spaces. */
export const isValidName = (name: string) =>
  /^(?=.*\S)[A-Za-z\u00C0-\u00D6\u00D8-\u00F6\u00F8-\u024F'.\-\s]+$/.test(plainName(name))

export const nameError = (name: string) => (name.trim() && !isValidName(name) ? 'Invalid Name' : '')
