import { replacePage } from '@/shell/pages'

/** Classic hashes whose screens now live in the registry app, and their routes there. */
const routes: Partial<Record<string, string>> = {
  dashboard: 'dashboard',
  guest: 'guest/guest-list',
  'edit/contact': 'edit/contact-information',
  'edit/guestsettings': 'edit/privacy-settings',
  'edit/wvgives': 'edit/wvgives',
  'edit/payments': 'edit/payments',
  'edit/twofactor': 'edit/twofactor',
  'edit/yournames': 'edit/yournames',
}

/** Leaves for the screen that has taken a classic hash's place. */
export function handOver(recognizedPath: string): void {
  const screen = routes[recognizedPath]
  if (screen) replacePage('registry-app', { screen })
}
