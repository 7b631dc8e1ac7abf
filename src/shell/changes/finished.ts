let finished = 0

/** Call this when a change has ended, also after a failure: without a response, it may still have been made. */
export const noteFinishedChange = () => void finished++

/** How many changes have ended. A load compares it to find out whether its response may be outdated. */
export const changesFinished = () => finished
