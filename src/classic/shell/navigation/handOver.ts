import { openPage } from '@/shell/pages'
import { App } from '../app'
import { router } from './router'

/** Where the current history entry is replaced, so that Back returns to the screen before. */
type Replaced = 'on the web' | 'always' | 'never'

interface HandOver {
  route: string
  replaced: Replaced
}

const handOvers: Record<string, HandOver> = {
  dashboard: { route: 'dashboard', replaced: 'never' },
  guest: { route: 'guest/guest-list', replaced: 'always' },
  'edit/contact': { route: 'edit/contact-information', replaced: 'on the web' },
  'edit/guestsettings': { route: 'edit/privacy-settings', replaced: 'on the web' },
  'edit/wvgives': { route: 'edit/wvgives', replaced: 'on the web' },
  'edit/payments': { route: 'edit/payments', replaced: 'on the web' },
  'edit/twofactor': { route: 'edit/twofactor', replaced: 'on the web' },
  'edit/yournames': { route: 'edit/yournames', replaced: 'on the web' },
}

/** Leaves for a screen of the registry app. */
export function handOver(route: string, replaced: Replaced = 'on the web'): void {
  if (replaced === 'always' || (replaced === 'on the web' && !App.isApp)) {
    history.replaceState({}, '', `#${router.oldHash.join('/')}`)
  }
  openPage('registry-app', { screen: route })
}

/** Leaves for the registry app's screen that has taken a classic hash's place. */
export function handOverPath(recognizedPath: string): void {
  const target = handOvers[recognizedPath]
  if (target) handOver(target.route, target.replaced)
}
