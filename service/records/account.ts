import { coupleKinds, type CoupleKind } from './profile'

export interface Account {
  id: number
  email: string
  password: string
  /** Signs the couple in where the app opens a page of the web site in the phone's browser. */
  pageKey: string
  /** The couple has left: nobody signs in here any more. */
  isClosed?: boolean
}

const FIRST_ID = 4711
const LONGEST_ADDRESS = 254

export const isEmailAddress = (value: unknown) =>
  typeof value === 'string' &&
  value.length <= LONGEST_ADDRESS &&
  /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(value)

/** The id of the couple's website, which its other records name too. */
export const siteIdOf = ({ id }: Account) => id + 20_000

/** Ana & Ben are the settled couple; the others sign in with their kind as name ("new@example.com"). */
export function createAccount(kind: CoupleKind = 'settled'): Account {
  return {
    id: FIRST_ID + coupleKinds.indexOf(kind),
    email: `${kind === 'settled' ? 'ana' : kind}@example.com`,
    password: 'honeymoon',
    pageKey: crypto.randomUUID(),
  }
}
