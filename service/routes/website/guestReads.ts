import type { SiteModule } from '@/shell/records/site'

type Fields = Record<string, unknown>

export const only = (record: unknown, names: string[]): Fields =>
  Object.fromEntries(Object.entries(record ?? {}).filter(([name]) => names.includes(name)))

const published = (record: unknown): Fields =>
  Object.fromEntries(Object.entries(record ?? {}).filter(([name]) => !name.startsWith('draft_')))

const whole = (reply: unknown) => reply
const data = (filter: (data: Fields) => Fields) => (reply: unknown) => ({ data: filter((reply as { data: Fields }).data) }) // prettier-ignore

/** The loads under "/users/resources" that the guests' website may make, each with what is left of its reply. */
export const guestReads = new Map<string, (reply: unknown) => unknown>([
  [
    '/users/:user',
    data((reply) => ({
      ...only(reply, ['rsvp_form_link', 'is_anniversary_event']),
      user: only(reply.user, ['id', 'path', 'use_site']),
    })),
  ],
  [
    '/users/:user/get-modules',
    (list) => (list as SiteModule[]).filter(({ hidden }) => !hidden).map(published),
  ],
  ['/users/:user/details', data(({ detail }) => ({ detail: { ...published(detail), notes: null } }))],
  ['/users/:user/site_theme', data(({ site_theme }) => ({ site_theme: published(site_theme) }))],
  [
    '/users/:user/assistant',
    data(({ assistant }) => ({ assistant: assistant && only(assistant, ['name']) })),
  ],
  ['/users/:user/site', whole],
  ['/users/:user/registrants', whole],
  ['/users/:user/items', whole],
  ['/users/:user/cart', whole],
  ['/users/:user/registrylinks', whole],
  ['/users/:user/guest_book', whole],
  ['/users/:user/bridge_thread', whole],
  ['/styles', whole],
  ['/colors', whole],
  ['/fonts', whole],
])
