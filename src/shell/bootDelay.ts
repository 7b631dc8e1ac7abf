import { pageLoad } from './pageLoad'

const BOOT_DELAY = 100

/**
 * The moment that the phone's bridge gets before a page of the app asks for its start data. It counts from when the
 * document was read, so on a slow phone it passes while the scripts load.
 */
export function bootDelay(): Promise<void> {
  const load = pageLoad()
  const passed = load?.domInteractive ? performance.now() - load.domInteractive : 0
  // Even a timer that is due would wait until the first screen's script has run.
  if (passed >= BOOT_DELAY) return Promise.resolve()
  return new Promise((resolve) => setTimeout(resolve, BOOT_DELAY - passed))
}
