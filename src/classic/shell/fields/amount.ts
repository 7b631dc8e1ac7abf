import { removeNonNumeric } from '../tools/checks'

const LEAST = 1

/** What stays of an amount that is being typed. */
export const cleanAmount = removeNonNumeric

export function isAmount(text: string, allowEmpty = false): boolean {
  return text === '' ? allowEmpty : Number(text) >= LEAST
}
