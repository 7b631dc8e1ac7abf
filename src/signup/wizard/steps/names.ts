import { plainName } from '../../questions/plainName'

/** A name in Latin letters, including accented ones, with hyphens, apostrophes and spaces. */
export const isValidName = (name: string) =>
  /^(?=.*\S)[\p{Script=Latin}\u0300-\u036F'.\-\s]+$/u.test(plainName(name))

export const nameError = (name: string) => (name.trim() && !isValidName(name) ? 'Invalid Name' : '')
