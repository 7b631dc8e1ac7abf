import { SignupDataStore } from '../signupData'

/** Phones insert curly apostrophes ("O’Brien"), but the server accepts only straight ones. */
export const plainName = (typed: string) => SignupDataStore.removeDuplicateSpaces(typed.replace(/[‘’]/g, "'"))
