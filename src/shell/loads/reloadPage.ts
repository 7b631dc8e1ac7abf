import { attempt } from '@/platform/attempt'
import { isChangeRunning } from '../changes/running'
import { hasUnsavedWork } from '../forms/unsavedWork'
import { useHasLeft } from '../guards/useAction'
import { pageClient } from '../http'
import { loadAgain } from './loadAgain'

const RELOADED_AT = 'pageReloadedAt'

/** The minimum time between two reloads, in milliseconds, because the script can still be missing after a reload. */
const PAUSE = 60_000

/**
 * Reloads the page after a script could not be loaded, because older browsers do not request it again, and a new
 * release can have renamed it. Waits until the server responds and until nothing unsaved would be lost. Throws until
 * then.
 */
export async function reloadPageWhenSafe(address = location.href): Promise<void> {
  const reloadedAt = Number(attempt(() => sessionStorage.getItem(RELOADED_AT)))
  if (Date.now() - reloadedAt < PAUSE) throw new Error('The page was reloaded a moment ago')
  // Without a connection, the browser would replace the page with its own error page.
  await pageClient.get(location.href)
  const isDialogOpen = document.querySelector('dialog[open]:not(.app-road-block)')
  if (isChangeRunning() || hasUnsavedWork() || isDialogOpen) {
    throw new Error('Something on the page is unsaved')
  }
  attempt(() => sessionStorage.setItem(RELOADED_AT, String(Date.now())))
  reloadPage(address)
  await new Promise(() => undefined)
}

/** Reloads the HTML page, with another screen if `address` is given. */
export function reloadPage(address = location.href): void {
  history.replaceState(history.state, '', address)
  location.reload()
}

/** For a part of the page whose script may be missing. Call the returned function after an error. */
export function usePageReload(): () => void {
  const hasLeft = useHasLeft()
  return () => {
    loadAgain(
      () => reloadPageWhenSafe(),
      () => !hasLeft(),
    ).catch((error: unknown) => console.debug('The page is not reloaded:', error))
  }
}
