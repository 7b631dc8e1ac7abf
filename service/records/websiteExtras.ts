import type { SiteTheme } from '@/shell/records/designs'
import type { GuestBookEntry, RegistryLink, UpdateComment, UpdateThread } from '@/shell/records/website'
import type { Cart } from './money/carts'
import { daysAgo } from './moments'
import type { Profile } from './profile'

/** In the mock server, every website has a design. */
export type ChosenDesign = Record<keyof SiteTheme, number>

/** Data of the website besides its sections. */
export interface WebsiteExtras {
  site_theme: ChosenDesign
  /**
   * The e-mail address of the contact person, which guests do not see. The other fields are in the website's section.
   */
  contactEmail: string | null
  bridge_thread: UpdateThread[]
  /** Ids of deleted updates are not used again. */
  lastThreadId: number
  guest_book: GuestBookEntry[]
  /** Ids of deleted entries are not used again. */
  lastSignatureId: number
  registrylinks: RegistryLink[]
  /** The guests' carts, by the key in the browser's cookie. */
  carts: Record<string, Cart>
}

const design = (style: number, color: number, font: number): ChosenDesign => ({
  style_id: style,
  color_id: color,
  font_id: font,
  draft_style_id: style,
  draft_color_id: color,
  draft_font_id: font,
})

function comment(threadId: number, name: string, message: string, visible = true): UpdateComment {
  const [fName = '', lName = ''] = name.split(' ')
  return {
    threadId,
    visible,
    profile: '',
    fName,
    lName,
    fbfName: fName,
    fblName: lName,
    friendlyTime: '4 days ago',
    message,
  }
}

const updates: UpdateThread[] = [
  {
    id: 3,
    threadId: 73,
    message:
      'The boat is booked!\nAfter the dinner it takes everyone who still has shoes on across the bay and back, with music on deck and blankets for the cold ones. It leaves the pier at ten, so please do not wander off after the cake.',
    thumb: '/_assets/images/uploaded/updates/coast-boat.jpg',
    fullImage: '/_assets/images/uploaded/updates/coast-boat.jpg',
    friendlyTime: '5 days ago',
    comments: [
      comment(801, 'Grace Okafor', 'I am bringing the blankets with sleeves.'),
      comment(802, 'Daniel Weber', 'Is there room for an accordion?'),
      comment(803, 'Nina Silva', 'There is no room for an accordion.'),
      comment(805, 'Hugo Brooks', 'Buy followers cheap! <b>Click here</b>', false),
    ],
  },
  {
    id: 2,
    threadId: 72,
    message: 'We tasted eleven cakes. It was hard work. Lemon won.',
    thumb: null,
    fullImage: null,
    friendlyTime: '3 weeks ago',
    comments: [comment(804, 'Hannah Lindqvist', 'Thank you for your service.')],
  },
  {
    id: 1,
    threadId: 71,
    message: 'We said yes!',
    thumb: null,
    fullImage: null,
    friendlyTime: '5 months ago',
    comments: [],
  },
]

const signatures: [name: string, message: string, daysAgo: number][] = [
  ['Grace Okafor', 'Nobody deserves this boat trip more than you two.', 2],
  ['The Webers', 'See you at the pier! Mia has been practising her flower throw.', 9],
  ['Uncle Tomás', 'Um grande abraço aos dois.', 31],
]

const stores: [brand: string | null, name: string][] = [
  ['target', 'Our registry at Target'],
  ['crateandbarrel', 'Crate & Barrel'],
  [null, 'The bookshop on Alder Street'],
]

const linkTo = (name: string) => `https://registry.example/${encodeURIComponent(name.toLowerCase())}`

export function createWebsiteExtras({ progress }: Profile): WebsiteExtras {
  const isSettled = progress === 'settled'
  return {
    site_theme: isSettled ? design(3, 1, 1) : design(1, 2, 4),
    contactEmail: isSettled ? 'nina@example.com' : null,
    bridge_thread: isSettled ? structuredClone(updates) : [],
    lastThreadId: 73,
    guest_book: isSettled
      ? signatures.map(([name, message, days], index) => ({
          id: signatures.length - index,
          name,
          message,
          created_at: daysAgo(days),
        }))
      : [],
    lastSignatureId: signatures.length,
    registrylinks: isSettled
      ? stores.map(([brand, name], index) => ({ id: index + 1, brand, name, link: linkTo(name) }))
      : [],
    carts: {},
  }
}
