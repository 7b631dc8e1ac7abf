import { partnerPrograms, type PartnerAccount } from '@/platform/tracking/partnerPrograms'
import { normalizeOutboundUrl, setUrlQueryParams } from '@/shell/webAddress'

type HostTest = (host: string) => boolean
type Action = (link: string, account: string) => string
type MerchantRule = [takes: HostTest, account: PartnerAccount, action: Action]

const RADISSON = /rad+is+on/i

/** Matches all country domains and subdomains of a merchant, but not longer names that end in its name. */
export const label =
  (name: string): HostTest =>
  (host) =>
    new RegExp(`\\b${name}\\.`).test(host)

/** A link to the merchant's tracking host is a tracking link already. */
const untracked =
  (name: string, account: PartnerAccount): HostTest =>
  (host) => {
    const trackingHost = partnerPrograms.accounts[account]?.replace(/^https?:\/\/|\/.*/g, '')
    return label(name)(host) && !(trackingHost && host.includes(trackingHost))
  }

const encoded: Action = (link, prefix) => prefix + encodeURIComponent(normalizeOutboundUrl(link))
const unencoded: Action = (link, prefix) => prefix + normalizeOutboundUrl(link)

const appended =
  (name: string): Action =>
  (link, id) => {
    const url = new URL(link)
    url.searchParams.append(name, id)
    return `${url.protocol}//${url.hostname}${url.pathname}${url.search}${url.hash}`
  }

/** In the order in which they are checked. */
export const merchantRules: MerchantRule[] = [
  [label('amazon'), 'amazonTag', appended('tag')],
  [
    (host) => RADISSON.test(host),
    'radisson',
    (link, prefix) => encoded(normalizeOutboundUrl(link).replace(RADISSON, 'radisson'), prefix),
  ],
  [label('marriott'), 'marriott', encoded],
  [label('choicehotels'), 'choiceHotels', encoded],
  [label('hotels'), 'hotels', encoded],
  [label('travelocity'), 'travelocity', encoded],
  [untracked('target', 'target'), 'target', (u, address) => setUrlQueryParams(address, { u })],
  [
    untracked('homedepot', 'homeDepotHost'),
    'homeDepotCampaign',
    (link, cm_mmc) => setUrlQueryParams(link, { irgwc: '1', cm_mmc }),
  ],
  [label('potterybarn'), 'potteryBarn', encoded],
  [untracked('westelm', 'westElm'), 'westElm', encoded],
  [untracked('williams-sonoma', 'williamsSonoma'), 'williamsSonoma', encoded],
  [untracked('walmart', 'walmart'), 'walmart', encoded],
  [untracked('extendedstayamerica', 'extendedStay'), 'extendedStay', encoded],
  [untracked('kohls', 'kohls'), 'kohls', encoded],
  [untracked('surlatable', 'surLaTable'), 'surLaTable', encoded],
  [label('bloomingdales'), 'bloomingdales', encoded],
  [label('anthropologie'), 'anthropologie', encoded],
  [label('hilton'), 'hilton', encoded],
  [(host) => partnerPrograms.listedHosts.includes(host), 'listedHosts', unencoded],
  [(host) => /^(www\.)?crateandbarrel\.com$/.test(host), 'crateAndBarrel', encoded],
  [label('lecreuset'), 'leCreuset', encoded],
  [label('shutterfly'), 'shutterfly', encoded],
  [label('booking'), 'bookingAid', appended('aid')],
  [label('macys'), 'macys', unencoded],
  [label('bedbathandbeyond'), 'bedBathAndBeyond', unencoded],
  [label('etsy'), 'etsy', unencoded],
]
