import { createAccount, type Account } from './account'
import { profiles, type CoupleKind, type Profile } from './profile'

/** One couple's whole life with the service; each area of the service adds its own part. */
export interface Couple {
  profile: Profile
  account: Account
}

export function createCouple(kind: CoupleKind = 'settled', account = createAccount(kind)): Couple {
  const profile: Profile = profiles[kind]
  return { profile, account }
}
