import { pageLoad } from './pageLoad'

const BOOT_DELAY = 100

/**
 * The time that the phone's bridge gets before a page of the app requests its start data. It starts when the HTML was
 * parsed, so on slow phones it passes while the scripts load.
 */
export function bootDelay(): Promise<void> {
  const load = pageLoad()
  const passed = load?.domInteractive ? performance.now() - load.domInteractive : 0
  // If the time has passed, no timer is used, because it would fire only after the script of the first screen has
  // run.
  if (passed >= BOOT_DELAY) return Promise.resolve()
  return new Promise((resolve) => setTimeout(resolve, BOOT_DELAY - passed))
}
