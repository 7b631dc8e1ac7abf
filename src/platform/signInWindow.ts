import { attempt } from './attempt'
import type { InAppWindow } from './phone'

interface Watchers {
  width: number
  height: number
  /** Called for every page that the window loads, but only in the phone app: browsers do not allow it. */
  onLoaded?(url: string, run: (code: string) => Promise<unknown>): void
  onClosed(): void
  /** The browser has blocked the window. */
  onBlocked?(): void
}

const POLL_INTERVAL = 200

/** Without `toolbar=no`: on iPhones, the in-app browser has its close button in the toolbar. */
function features(width: number, height: number): string {
  const left = Math.max(0, (window.innerWidth - width) / 2)
  const top = Math.max(0, (window.innerHeight - height) / 2)
  return `location=no,menubar=no,scrollbars=no,resizable=no,width=${width},height=${height},left=${left},top=${top}`
}

/** Opens the sign-in page of an external service in a window. Returns a function that closes it. */
export function openSignInWindow(
  url: string,
  { width, height, onLoaded, onClosed, onBlocked = onClosed }: Watchers,
): () => void {
  const opened = attempt(() => window.open(url, '_blank', features(width, height)))
  if (!opened) {
    onBlocked()
    return () => undefined
  }
  if ('executeScript' in opened) {
    const inApp = opened as unknown as InAppWindow
    const run = (code: string) =>
      new Promise<unknown>((resolve) => inApp.executeScript({ code }, ([result]) => resolve(result)))
    inApp.addEventListener('loadstop', ({ url = '' }) => onLoaded?.(url, run))
    inApp.addEventListener('exit', onClosed)
    return () => inApp.close()
  }
  const timer = setInterval(() => {
    if (!opened.closed) return
    clearInterval(timer)
    onClosed()
  }, POLL_INTERVAL)
  opened.focus()
  return () => opened.close()
}
