import { createAccount, type Account } from './records/account'
import { createCouple, type Couple } from './records/couple'
import { coupleKinds, type CoupleKind } from './records/profile'

export interface ResetOptions {
  /** Which sample couple signs in as ana@example.com from now on. */
  couple?: CoupleKind
  /** The registry app asks for a code, sent this way, when it starts. */
  challenge?: 'EMAIL' | 'SMS'
}

/** All couples of the mock server, in memory. `reset` can replace Ana and Ben with another sample couple. */
export function createCouples() {
  const everyone = new Map<number, Couple>()
  let main: Couple
  let nobody: Couple
  let lastAdded = 0

  function reset({ couple: kind = 'settled', challenge }: ResetOptions = {}): void {
    everyone.clear()
    for (const one of coupleKinds) {
      const couple = createCouple(one)
      everyone.set(couple.account.id, couple)
    }
    main = createCouple(kind, createAccount())
    everyone.set(main.account.id, main)
    nobody = createCouple('new', { ...createAccount('new'), id: 0, email: '', password: '', isClosed: true })
    if (!challenge) return
    main.account.challengePending = true
    main.user.mfa_method = challenge
  }

  reset()
  return {
    reset,
    get main() {
      return main
    },
    /** For requests without a session: an empty account that nobody can sign in to. */
    get nobody() {
      return nobody
    },
    add(couple: Couple): void {
      everyone.set(couple.account.id, couple)
      lastAdded = couple.account.id
    },
    /** An id that was never used, so that an old session cannot open a new account. */
    nextId: () => Math.max(lastAdded, ...everyone.keys()) + 1,
    find: (isWanted: (account: Account, couple: Couple) => boolean) =>
      [...everyone.values()].find((couple) => isWanted(couple.account, couple)),
  }
}

export type Couples = ReturnType<typeof createCouples>
