import { useEventListener, useIntervalFn } from '@vueuse/core'
import { customRef } from 'vue'
import { localDay, type Day } from './days'

const EVERY = 10_000

/**
 * The current time in milliseconds. What depends on it is updated while the screen stays open: phones can keep the app
 * in the background for days, and their timers sleep meanwhile.
 */
export const now = customRef<number>((track, trigger) => {
  useIntervalFn(trigger, EVERY)
  useEventListener(document, 'visibilitychange', trigger)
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
