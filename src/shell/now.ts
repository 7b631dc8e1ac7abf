import { useEventListener } from '@vueuse/core'
import { customRef, watch } from 'vue'
import { lateChanges } from './changes/finished'
import { localDay, type Day } from './days'

const TICK = 10_000
const SOME_MINUTES = 2 * 60_000

/**
 * The current time in milliseconds. What depends on it is updated while the screen stays open: phones can keep the app
 * in the background for days, and their timers sleep meanwhile.
 */
export const now = customRef<number>((track, trigger) => {
  const tick = () => document.hidden || trigger()
  setInterval(tick, TICK)
  useEventListener(document, 'visibilitychange', tick)
  return {
    get() {
      track()
      return Date.now()
    },
    set: () => undefined,
  }
})

/** Today in the local time zone. It changes at midnight on an open screen, too. */
export const today = (): Day => localDay(now.value)

/**
 * Calls `refresh` when the couple takes up the app again after some minutes, to load in the background what guests may
 * have changed meanwhile. Also some time after a change has timed out, since the server may have made it all the same.
 */
export function useReturn(refresh: () => void): void {
  // The clock may have been set back meanwhile.
  watch(now, (time, lastSeen) => Math.abs(time - lastSeen) > SOME_MINUTES && refresh())
  watch(lateChanges, () => refresh())
}
