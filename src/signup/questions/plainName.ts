import { SignupDataStore } from '../signupData'

/** Phones put curly apostrophes into "O'Brien" by themselves; the service takes straight ones. */
export const plainName = (typed: string) => SignupDataStore.removeDuplicateSpaces(typed.replace(/[‘’]/g, "'"))
