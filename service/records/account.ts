import { coupleKinds, type CoupleKind } from './profile'

export interface Account {
  id: number
  email: string
  password: string
  /** The key that signs the couple in when the app opens a page of the web site in the phone's browser. */
  pageKey: string
  /** The account was closed, so nobody can sign in. */
  isClosed?: boolean
}

const FIRST_ID = 4711
const LONGEST_ADDRESS = 254

export const isEmailAddress = (value: unknown) =>
  typeof value === 'string' &&
  value.length <= LONGEST_ADDRESS &&
  /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(value)

/** Mail services ignore capitals, and phones add them. */
export const isSameAddress = (one: unknown, other: unknown) =>
  String(one).toLowerCase() === String(other).toLowerCase()

/** The id of the couple's website, also used in other records. */
export const siteIdOf = ({ id }: Account) => id + 20_000

/**
 * The e-mail address is that of Ana & Ben for the default profile, and otherwise contains the profile's name
 * ("new@example.com").
 */
export function createAccount(kind: CoupleKind = 'settled'): Account {
  return {
    id: FIRST_ID + coupleKinds.indexOf(kind),
    email: `${kind === 'settled' ? 'ana' : kind}@example.com`,
    password: 'honeymoon',
    pageKey: crypto.randomUUID(),
  }
}
