import { createAccount, type Account } from './account'

/** One couple's whole life with the service; each area of the service adds its own part. */
export interface Couple {
  account: Account
}

export function createCouple(): Couple {
  return { account: createAccount() }
}
