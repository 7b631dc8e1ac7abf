import { useEventListener, useTimeoutFn } from '@vueuse/core'
import { useLatest } from '@/shell/guards/useAction'
import { useUserStore } from '../../store/user'

const CHECK_AFTER = 5_000
const WATCH_FOR = 120_000

/** Polls for some time whether the couple has opened the link in the verification e-mail. */
export function useVerificationWatch() {
  const user = useUserStore()
  const { latest, forget } = useLatest()
  const { start: scheduleCheck } = useTimeoutFn(check, CHECK_AFTER, { immediate: false })
  let deadline = 0

  /** Also false after a failed load, after a newer call, or once the screen is closed. */
  async function isStillUnverified(): Promise<boolean> {
    const isLoaded = await latest(user.load()).catch(() => false)
    return isLoaded === true && !user.emailVerified
  }

  async function check(): Promise<void> {
    if ((await isStillUnverified()) && Date.now() < deadline) scheduleCheck()
  }

  function startWatch(): void {
    forget()
    deadline = Date.now() + WATCH_FOR
    scheduleCheck()
  }

  useEventListener(document, 'visibilitychange', async () => {
    if (!document.hidden && (await isStillUnverified())) startWatch()
  })

  return { startWatch }
}
