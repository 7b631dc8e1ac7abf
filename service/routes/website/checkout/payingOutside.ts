import { html } from 'hono/html'
import type { MailingAddress } from '@/shell/records/classicPayments'
import { countriesByCode } from '../../../records/classic/classicContent'
import type { Couple } from '../../../records/couple'
import { namesOf } from '../../../records/facts'
import { CASH, CHECK, CUSTOM } from '../../../records/money/gifts'

/** "18 Harbour Street, Lisbon, 1100-148, Portugal" */
function inOneLine({ line1, line2, city, regionid, regionname, zip, country }: MailingAddress): string {
  const { name = country, regions = [] } = countriesByCode[country] ?? {}
  const region = regions.find(({ id }) => String(id) === String(regionid))?.name ?? regionname
  return [line1, line2, city, `${region} ${zip}`.trim(), name].filter(Boolean).join(', ')
}

/** Empty if the couple does not publish it. */
const checkAddress = ({ settings: { offline } }: Couple) =>
  offline.showsAddress && offline.address.line1 ? inOneLine(offline.address) : ''

/** The instructions for a payment option. */
export function hintFor(host: Couple, payment: number): string {
  const names = namesOf(host)
  const address = checkAddress(host)
  if (payment === CASH) return `Hand it to ${names} yourself.`
  if (payment === CHECK)
    return address ? `Send it to ${address}.` : `Hand it to ${names}, or ask for their address.`
  if (payment === CUSTOM) return host.settings.offline.customDetails || `${names} will tell you how.`
  return 'Arrives at once. No money is taken here.'
}

/** The link of the custom payment option, if it is a valid URL. */
export function customLink(host: Couple, payment: number) {
  const typed = host.settings.offline.customLink.trim()
  const address = /^[a-z][a-z\d+.-]*:/i.test(typed) ? typed : `https://${typed}`
  const isLink = payment === CUSTOM && typed && URL.canParse(address) && /^https?:/i.test(address)
  return isLink ? html`<p><a href="${address}" target="_blank" rel="noopener">Pay Now</a></p>` : ''
}
