import { onNetworkChange } from '@/platform/network'
import { CalledOffError, isSurelyRefused } from '../failures'

/** In milliseconds: how long to wait after each attempt that has failed. */
const PAUSES = [3_000, 6_000, 12_000, 24_000, 48_000]

/** Otherwise all phones would ask a server that comes back at the same moment. */
const SPREAD = 1 + Math.random() / 3

/**
 * Resolves with `true` as soon as the phone is online again or the couple comes back to the app, otherwise with
 * `false` after the pause. It waits as long as nobody sees the page.
 */
function nextChance(pause: number): Promise<boolean> {
  return new Promise((resolve) => {
    function goOn(isBack: boolean): void {
      if (document.hidden) return
      clearTimeout(timer)
      stopListening()
      document.removeEventListener('visibilitychange', comeBack)
      resolve(isBack)
    }
    const comeBack = () => goOn(true)
    const timer = setTimeout(goOn, pause, false)
    const stopListening = onNetworkChange({ offline: () => undefined, online: comeBack })
    document.addEventListener('visibilitychange', comeBack)
  })
}

/** Whether it is no use to send the load again: the server has refused it, or the couple has cancelled it. */
export const isFinal = (error: unknown) => isSurelyRefused(error) || error instanceof CalledOffError

/**
 * For a load that has just failed: repeats it until it succeeds, as soon as the phone is online again, and otherwise
 * after a growing pause. Ends quietly once `isNeeded` returns false, and throws an error that is final.
 */
export async function loadAgain(load: () => Promise<unknown>, isNeeded: () => boolean): Promise<void> {
  let failures = 0
  while (true) {
    const pause = PAUSES[Math.min(failures, PAUSES.length - 1)] ?? 0
    failures = (await nextChance(pause * SPREAD)) ? 0 : failures + 1
    if (!isNeeded()) return
    try {
      await load()
      return
    } catch (error) {
      if (isFinal(error)) throw error
      console.debug('This is loaded again later:', error)
    }
  }
}
