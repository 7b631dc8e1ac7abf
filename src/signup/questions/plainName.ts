import { SignupDataStore } from '../signupData'

/**
 * Phones insert curly apostrophes ("O’Brien"), but the server accepts only straight ones. In copied names, an accent can
 * be a character of its own.
 */
export const plainName = (typed: string) =>
  SignupDataStore.removeDuplicateSpaces(typed.normalize().replace(/[‘’]/g, "'"))
