import type { Found } from './routerConfig'

/** Classic hashes whose screens have moved to the registry app, and their paths there. */
const paths: Partial<Record<string, string>> = {
  dashboard: 'dashboard',
  guest: 'guest/guest-list',
  'edit/contact': 'edit/contact-information',
  'edit/guestsettings': 'edit/privacy-settings',
  'edit/wvgives': 'edit/wvgives',
  'edit/payments': 'edit/payments',
  'edit/payments/online': 'edit/payments',
  'edit/twofactor': 'edit/twofactor',
  'edit/yournames': 'edit/yournames',
  'edit/regtype': 'edit/regtype',
  'share/url': 'share/url',
  'share/print': 'share/print-cards',
  'gifts/balance/brands': 'gifts/balance/brands',
  'gifts/partners/target': 'gifts/balance/brands',
  'gifts/partners/target/brands': 'gifts/balance/brands',
}

export function movedTo({ recognizedPath, argument }: Found): string | undefined {
  if (recognizedPath !== 'share/print/save-the-date') return paths[recognizedPath]
  const card = 'share/print-cards/save-the-date'
  return argument ? `${card}?photo=${argument}` : card
}
