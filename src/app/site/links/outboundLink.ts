import { IHG_HOST, partnerPrograms } from '@/platform/tracking/partnerPrograms'
import { label, merchantRules } from './merchantRules'
import { readWebAddress } from '@/shell/webAddress'

/** Brands of a hotel chain whose sites are a path of the chain's site, by the name in their host. */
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
 * Converts a link to a store or a hotel into the tracking link of the merchant's partner program. Throws for an
 * invalid URL.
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

/**
 * The same for templates: returns `undefined` for an empty or invalid link, so that the card is shown without one.
 */
export function outboundAddress(typed: string | null | undefined): string | undefined {
  try {
    return rewriteOutboundLink(typed?.trim()) || undefined
  } catch {
    return undefined
  }
}
