import { openOutside } from '@/platform/browser'
import { goTo } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { link } from '../../addresses/urlFilters'

/** Opens a page in the phone's browser or, on the web site, in a new tab. */
export function windowOpen(address: string): void {
  openOutside(link(address))
}

/** Opens another page of the app. */
export function inAppOpen(address: string): void {
  if (WV.isApp) goTo(link(address))
}
