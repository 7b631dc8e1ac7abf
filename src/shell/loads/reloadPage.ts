import { attempt } from '@/platform/attempt'
import { hasUnsavedWork } from '../forms/unsavedWork'
import { useHasLeft } from '../guards/useAction'
import { pageClient } from '../http'
import { loadAgain } from './loadAgain'

const RELOADED_AT = 'pageReloadedAt'

/** In milliseconds. A script can be missing after a reload, too. */
const PAUSE = 60_000

/**
 * For a script that could not be loaded: older browsers do not request it again, and after an update the server may
 * have it under another name only. The page reloads by itself once the server responds, but not while the couple
 * would lose something. Throws until then.
 */
export async function reloadPageWhenSafe(address = location.href): Promise<void> {
  const reloadedAt = Number(attempt(() => sessionStorage.getItem(RELOADED_AT)))
  if (Date.now() - reloadedAt < PAUSE) throw new Error('The page was reloaded a moment ago')
  // Without a connection, the browser would replace the page with its own error page.
  await pageClient.get(location.href)
  if (hasUnsavedWork() || document.querySelector('dialog[open]:not(.app-road-block)')) {
    throw new Error('Something on the page is unsaved')
  }
  attempt(() => sessionStorage.setItem(RELOADED_AT, String(Date.now())))
  reloadPage(address)
  await new Promise(() => undefined)
}

/** Loads the same page document again, at another screen if `address` says so. */
export function reloadPage(address = location.href): void {
  history.replaceState(history.state, '', address)
  location.reload()
}

/** For a part of the page whose script is missing; call the returned function when that is known. */
export function usePageReload(): () => void {
  const hasLeft = useHasLeft()
  return () => {
    loadAgain(
      () => reloadPageWhenSafe(),
      () => !hasLeft(),
    ).catch((error: unknown) => console.debug('The page is not reloaded:', error))
  }
}
