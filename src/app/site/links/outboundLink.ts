import { IHG_HOST, partnerPrograms } from '@/platform/tracking/partnerPrograms'
import { label, merchantRules } from './merchantRules'
import { readWebAddress } from '@/shell/webAddress'

/** Brands whose own sites the hotel chain serves under a path of its site, by the label of their host. */
const subBrandPaths = {
  hotelindigo: 'hotelindigo',
  intercontinental: 'intercontinental',
  evenhotels: 'evenhotels',
  crowneplaza: 'crowneplaza',
  holidayinn: 'holidayinn',
  holidayinnresorts: 'holidayinnresorts',
  holidayinnexpress: 'holidayinnexpress',
  staybridge: 'staybridge',
  candlewoodsuites: 'candlewood',
}

function ontoChainSite(link: string): string {
  const { protocol, hostname, pathname, search, hash } = readWebAddress(link)
  const [, path] = Object.entries(subBrandPaths).find(([brand]) => label(brand)(hostname)) ?? []
  return path ? `${protocol}//${IHG_HOST}/${path}${pathname}${search}${hash}` : link
}

/**
 * A link to a store or a hotel, as the couple typed it, in the form under which the merchant's partner program
 * credits the service. Throws for what is no web address.
 */
export function rewriteOutboundLink<Link extends string | null | undefined>(typed: Link): string | Link {
  if (!typed) return typed
  const link = ontoChainSite(/^http/i.test(typed) ? typed : `http://${typed}`)
  const { hostname } = new URL(link)
  for (const [takes, name, action] of merchantRules) {
    const account = partnerPrograms.accounts[name]
    if (account && takes(hostname)) return action(link, account)
  }
  return link
}

/** The same for drawing: an empty or unreadable link gives nothing, and its card shows without a link. */
export function outboundAddress(typed: string | null | undefined): string | undefined {
  try {
    return rewriteOutboundLink(typed?.trim()) || undefined
  } catch {
    return undefined
  }
}
