import { shallowRef } from 'vue'

/** How long after a timeout the lists are loaded again, in milliseconds. */
const LATER = [5_000, 20_000, 60_000]

let finished = 0

/** Call this when a change has ended, also after a failure: without a response, it may still have been made. */
export const noteFinishedChange = () => void finished++

/** How many changes have ended. A load compares it to find out whether its response may be outdated. */
export const changesFinished = () => finished

/** Increases some time after a change has timed out, because the server may have made it by then. */
export const lateChanges = shallowRef(0)

export function noteTimeout(): void {
  for (const pause of LATER) setTimeout(() => lateChanges.value++, pause)
}
