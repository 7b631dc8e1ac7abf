import { createAccount, type Account } from './records/account'
import { createCouple, type Couple } from './records/couple'
import { coupleKinds, type CoupleKind } from './records/profile'
import { awaitCode, createSessions } from './session'

export interface ResetOptions {
  /** Which sample couple signs in as ana@example.com from now on. */
  couple?: CoupleKind
  /** The registry app asks for a code, sent this way, when it starts. */
  challenge?: 'EMAIL' | 'SMS'
}

/** All couples of the mock server and their sessions, in memory. `reset` can replace Ana and Ben with another sample couple. */
export function createCouples() {
  const sessions = createSessions()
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
    for (const session of sessions.of(main.account.id)) delete session.awaitedCode
    if (!challenge) return
    main.user.mfa_method = challenge
    for (const session of sessions.of(main.account.id)) awaitCode(session, main)
  }

  reset()
  return {
    sessions,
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
