import { openNewTab, openSystemBrowser } from '@/platform/browser'
import { goTo } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { link } from '../../addresses/urlFilters'

/** Opens a page outside the app, or in a new tab on the web site. */
export function windowOpen(address: string): void {
  if (WV.isApp) openSystemBrowser(link(address))
  else openNewTab(link(address))
}

/** Leaves for another page of the app; the web site stays where it is. */
export function inAppOpen(address: string): void {
  if (WV.isApp) goTo(link(address))
}
