import { onNetworkChange } from '@/platform/network'
import { CalledOffError, isSurelyRefused, statusOf } from '../failures'

/** The pauses between failed attempts, in milliseconds. */
const PAUSES = [3_000, 6_000, 12_000, 24_000, 48_000]

/** Random, so that not all phones send requests at the same time when the server is available again. */
const SPREAD = 1 + Math.random() / 3

/**
 * Resolves with `true` as soon as the phone is online again or the couple returns to the app, otherwise with `false`
 * after the pause. While the page is hidden, it keeps waiting.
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

const TOO_MANY_REQUESTS = 429

/** Whether repeating the load is useless, because the server has rejected it or the couple has cancelled it. */
export const isFinal = (error: unknown) =>
  (isSurelyRefused(error) && statusOf(error) !== TOO_MANY_REQUESTS) || error instanceof CalledOffError

/**
 * Repeats a failed load until it succeeds: as soon as the phone is online again, otherwise after increasing pauses.
 * Stops once `isNeeded` returns false. Throws if repeating is useless.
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
