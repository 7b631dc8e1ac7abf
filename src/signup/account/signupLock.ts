import { useRouter, type Router } from 'vue-router'
import { useAction } from '@/shell/guards/useAction'
import { hasAccount } from '../signupData'

function createLock(router: Router) {
  const { run, busy } = useAction((signUp: () => Promise<unknown>) => signUp())
  // Answers that are changed now would not reach the account, and a refusal needs the step that it is about.
  router.beforeEach(() => !busy.value || hasAccount())
  return { run, busy }
}

const locks = new WeakMap<Router, ReturnType<typeof createLock>>()

/** One lock for all steps of a sign-up: while the account is being made, nobody leaves and nothing is sent again. */
export function useSignupLock() {
  const router = useRouter()
  const lock = locks.get(router) ?? createLock(router)
  locks.set(router, lock)
  return lock
}
