import { shallowRef } from 'vue'

const running = shallowRef(0)

/** Whether a change is being sent or confirmed, on any screen of this page: reloading the page now could lose it. */
export const isChangeRunning = () => running.value > 0

/** Counts a change, together with the loads before and after it, as running until it has succeeded or failed. */
export async function whileRunning<Result>(change: () => Promise<Result>): Promise<Result> {
  running.value++
  try {
    return await change()
  } finally {
    running.value--
  }
}
