import { coupleKinds, type CoupleKind } from './profile'

export interface Account {
  id: number
  email: string
  password: string
  /** The sign-in still waits for the code that was sent to the couple. */
  challengePending: boolean
  /** The couple has left: nobody signs in here any more. */
  isClosed?: boolean
}

const FIRST_ID = 4711

/** The id of the couple's website, which its other records name too. */
export const siteIdOf = ({ id }: Account) => id + 20_000

/** Signs the couple in where it stands in an address of the web site. */
export const pageKeyOf = ({ id }: Account) => `page-key-of-${id}`

/** Ana & Ben are the settled couple; the others sign in with their kind as name ("new@example.com"). */
export function createAccount(kind: CoupleKind = 'settled'): Account {
  return {
    id: FIRST_ID + coupleKinds.indexOf(kind),
    email: `${kind === 'settled' ? 'ana' : kind}@example.com`,
    password: 'honeymoon',
    challengePending: false,
  }
}
