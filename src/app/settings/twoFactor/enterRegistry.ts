import { keepFragment, nextScreen } from '@/shell/linkedScreen'
import { replacePage } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { rememberLogIn } from '@/shell/start/registryApp'

/** After an accepted code the page is reloaded with the full session. Back does not return to the code page. */
export function enterRegistry(webAddress?: string): void {
  // Without a token, only the session cookie tells whether the couple is logged in.
  if (localStorage.getItem('token')) rememberLogIn()
  keepFragment()
  const linked = nextScreen()
  if (linked) replacePage(linked.page, linked)
  else if (WV.isApp) replacePage('registry-app')
  else if (webAddress) location.replace(webAddress)
  else replacePage('registry-app', { screen: 'dashboard' })
}
