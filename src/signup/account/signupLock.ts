import { useRouter, type Router } from 'vue-router'
import { useAction } from '@/shell/guards/useAction'
import { hasAccount } from '../signupData'

function createLock(router: Router) {
  const { run, busy } = useAction((signUp: () => Promise<unknown>) => signUp())
  // Answers changed now would be missing from the account, and an error message needs its step to be open.
  router.beforeEach(() => !busy.value || hasAccount())
  return { run, busy }
}

const locks = new WeakMap<Router, ReturnType<typeof createLock>>()

/** One lock for all steps of a sign-up: while the account is being created, the couple cannot leave the step or submit again. */
export function useSignupLock() {
  const router = useRouter()
  const lock = locks.get(router) ?? createLock(router)
  locks.set(router, lock)
  return lock
}
