import { SignupDataStore } from '../signupData'

/** What people type and phones insert as an apostrophe. */
const APOSTROPHES = /[`´‘’‛′ʹʻʼʽ＇]/g

/** The server accepts only straight apostrophes. In copied names, an accent can be a character of its own. */
export const plainName = (typed: string) =>
  SignupDataStore.removeDuplicateSpaces(typed.normalize().replace(APOSTROPHES, "'"))
