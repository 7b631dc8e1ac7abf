/** Fetches a script while the page waits for something else. Whoever needs it later hears of a failure. */
export function fetchAhead(script: (() => Promise<unknown>) | undefined): void {
  script?.().catch((error: unknown) => console.debug('This script comes later:', error))
}
