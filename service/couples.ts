import { createAccount, type Account } from './records/account'
import { createCouple, type Couple } from './records/couple'
import { coupleKinds, type CoupleKind } from './records/profile'

export interface ResetOptions {
  /** What kind of couple signs in as ana@example.com from now on. */
  couple?: CoupleKind
  /** The next start of the registry app asks for the code that was sent this way. */
  challenge?: 'EMAIL' | 'SMS'
}

/** Every couple of the service, in memory. Ana & Ben can be swapped for another kind; the rest keep their own. */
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
    /** Stands where a request has no couple: an empty account that nobody can sign in to. */
    get nobody() {
      return nobody
    },
    add(couple: Couple): void {
      everyone.set(couple.account.id, couple)
      lastAdded = couple.account.id
    },
    /** An id that no couple has or had: a session must not pass to somebody else. */
    nextId: () => Math.max(lastAdded, ...everyone.keys()) + 1,
    find: (isWanted: (account: Account, couple: Couple) => boolean) =>
      [...everyone.values()].find((couple) => isWanted(couple.account, couple)),
  }
}

export type Couples = ReturnType<typeof createCouples>
