import type { RegistryItem } from '@/shell/records/items'
import type { SiteModule, SiteModuleKey } from '@/shell/records/site'
import type { Couple } from '../../records/couple'
import { isAnyAmount } from '../../records/registry'
import { sectionOf } from '../../records/website'

type Fields = Record<string, unknown>

export const only = (record: unknown, names: string[]): Fields =>
  Object.fromEntries(Object.entries(record ?? {}).filter(([name]) => names.includes(name)))

const published = (record: unknown): Fields =>
  Object.fromEntries(Object.entries(record ?? {}).filter(([name]) => !name.startsWith('draft_')))

const isHidden = (couple: Couple, key: SiteModuleKey) => sectionOf(couple.website, key).hidden

const place = ['name', 'line1', 'line2', 'city', 'regionid', 'regionname', 'zip', 'countryid', 'countryname']

/** The fields of the wedding details that belong to each section. */
const facts: Partial<Record<SiteModuleKey, string[]>> = {
  GREETING: ['aboutcouple'],
  WEDDING_DATE: ['date', 'event_date'],
  WEDDING_LOCATION: place.map((field) => `c${field}`),
  RECEPTION_LOCATION: place.map((field) => `r${field}`),
  HONEYMOON: ['destinationregion', 'destination', 'honeymoon_nights', 'description'],
  GUEST_RESOURCES: ['moreinfo'],
}

/** Removes the fields of hidden sections from a record. */
function shown(record: unknown, couple: Couple): Fields {
  const hidden = Object.entries(facts).flatMap(([key, names]) =>
    isHidden(couple, key as SiteModuleKey) ? names : [],
  )
  return Object.fromEntries(
    Object.entries(record ?? {}).map(([name, value]) => [name, hidden.includes(name) ? null : value]),
  )
}

type Filter = (reply: unknown, couple: Couple) => unknown

const whole: Filter = (reply) => reply
const data =
  (filter: (data: Fields, couple: Couple) => Fields): Filter =>
  (reply, couple) => ({ data: filter((reply as { data: Fields }).data, couple) })
const listOf = (name: string, key: SiteModuleKey) =>
  data((reply, couple) => (isHidden(couple, key) ? { [name]: [] } : reply))

const OWN = '/users/resources/users/:user'

/** The requests that guests may send. */
export const guestPosts = [
  '/cart/update',
  '/cart/remove',
  '/cart/verify',
  '/site/request/phone/reminder',
  '/resources/update-guestbook',
]

/** The data that guests may load, with a filter for each response. */
export const guestReads = new Map<string, Filter>([
  [
    OWN,
    data((reply) => ({
      ...only(reply, ['rsvp_form_link', 'is_anniversary_event']),
      user: only(reply.user, ['id', 'path', 'use_site']),
    })),
  ],
  [`${OWN}/get-modules`, (list) => (list as SiteModule[]).filter(({ hidden }) => !hidden).map(published)],
  [
    `${OWN}/details`,
    data(({ detail }, couple) => ({ detail: { ...shown(published(detail), couple), notes: null } })),
  ],
  [`${OWN}/site_theme`, data(({ site_theme }) => ({ site_theme: published(site_theme) }))],
  [
    `${OWN}/assistant`,
    data(({ assistant }, couple) => ({
      assistant: assistant && !isHidden(couple, 'CONTACT_US') ? only(assistant, ['name']) : null,
    })),
  ],
  [`${OWN}/site`, data(({ site }, couple) => ({ site: shown(site, couple) }))],
  [`${OWN}/registrants`, whole],
  [
    `${OWN}/items`,
    // A couple can hide its list. Guests can then still give any amount.
    data((reply) => ({
      ...reply,
      items: (reply.items as RegistryItem[]).filter((item) => reply.type !== 1 || isAnyAmount(item)),
    })),
  ],
  [`${OWN}/cart`, whole],
  ['/cart/getCartItemsOnBackButton', whole],
  [`${OWN}/registrylinks`, whole],
  [`${OWN}/guest_book`, listOf('guest_book', 'GUEST_BOOK')],
  [`${OWN}/bridge_thread`, listOf('bridge_thread', 'UPDATES')],
  ['/users/resources/styles', whole],
  ['/users/resources/colors', whole],
  ['/users/resources/fonts', whole],
])
