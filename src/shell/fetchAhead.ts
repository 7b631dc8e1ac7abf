/** Fetches a script in advance. Errors are ignored here, because the later import reports them. */
export function fetchAhead(script: (() => Promise<unknown>) | undefined): void {
  script?.().catch((error: unknown) => console.debug('This script comes later:', error))
}
