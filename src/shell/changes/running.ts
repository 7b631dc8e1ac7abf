let running = 0

/** Whether a change is being sent or confirmed, on any screen of this page: reloading the page now could lose it. */
export const isChangeRunning = () => running > 0

/** Counts a change, together with the loads before and after it, as running until it has succeeded or failed. */
export async function whileRunning<Result>(change: () => Promise<Result>): Promise<Result> {
  running++
  try {
    return await change()
  } finally {
    running--
  }
}
