import type {
  SiteImage,
  SiteImageUrls,
  SiteModule,
  SiteModuleContents,
  SiteModuleKey,
  SiteRecord,
} from '@/shell/records/site'
import { siteIdOf, type Account } from './account'
import { daysAgo } from './moments'
import type { Profile } from './profile'

export interface Website {
  site: Omit<SiteRecord, 'event_date' | 'password_protected'>
  /** The password that guests need to see the page. */
  password: string | null
  modules: SiteModule[]
  /** All pictures uploaded for the website, including unused ones. */
  images: SiteImage[]
  /** Whether changes stay drafts instead of being published at once. */
  holdsDrafts?: boolean
}

/** Every website has exactly one section of each kind. */
export const sectionOf = <Key extends SiteModuleKey>({ modules }: Website, key: Key) =>
  modules.find(({ module_key }) => module_key === key) as SiteModule<Key>

/** The sections, in the order of a new website. */
const sections: [SiteModuleKey, component: string, name: string][] = [
  ['COVER', 'CoverModule', 'Cover Module'],
  ['GREETING', 'GreetingModule', 'Greeting'],
  ['WEDDING_DATE', 'WeddingDateModule', 'Wedding Date'],
  ['WEDDING_LOCATION', 'WeddingLocationModule', 'Wedding Location'],
  ['RECEPTION_LOCATION', 'ReceptionLocationModule', 'Reception Location'],
  ['REGISTRY_ITEMS', 'RegistryItemsModule', 'Registry Items'],
  ['DONATIONS', 'DonationsModule', 'Donations'],
  ['HONEYMOON', 'HoneymoonModule', 'Honeymoon'],
  ['TRAVEL_AND_ACCOMMODATION', 'TravelAndAccommodationModule', 'Travel And Accommodation'],
  ['GUEST_RESOURCES', 'GuestResourcesModule', 'Guest Resources'],
  ['CONTACT_US', 'ContactUsModule', 'Contact Us'],
  ['UPDATES', 'UpdatesModule', 'Updates'],
  ['GUEST_BOOK', 'GuestBookModule', 'Guest Book'],
]

/** The URLs of an uploaded picture in all stored sizes. */
export function siteImage(name: string): SiteImageUrls {
  const size = (suffix: string) => `/_assets/images/uploaded/site/${name}_${suffix}.jpg`
  return {
    mobile: size('m'),
    tablet: size('b'),
    desktop: size('d'),
    original: size('o'),
    thumbnail: size('t'),
  }
}

const sampleCover: SiteImage = { id: 501, urls: siteImage('coast-cover') }
const sampleHoneymoon: SiteImage = { id: 502, urls: siteImage('lake-honeymoon') }

function contents(profile: Profile): Partial<SiteModuleContents> {
  const { progress, names } = profile
  const [[, family]] = names
  const isSettled = progress === 'settled'
  const defaultCover = '/assets/img/destinations-default-covers/coast-1.jpg'
  const cover = isSettled
    ? sampleCover.urls
    : { mobile: defaultCover, tablet: defaultCover, desktop: defaultCover, original: defaultCover, thumbnail: defaultCover } // prettier-ignore
  const always = {
    COVER: {
      module_image_id: isSettled ? sampleCover.id : 0,
      module_image_urls: cover,
      module_image_overlay_opacity: 0.1,
      use_slideshow: false,
    },
    WEDDING_DATE: { has_change_of_plans: false },
  }
  if (!isSettled) return always
  return {
    ...always,
    REGISTRY_ITEMS: {
      title: 'Our Wishlist',
      description: 'Your company is the best gift. If you still want to give: here we go!',
    },
    DONATIONS: {
      title: 'Contribute to our Journey!',
      description: 'Every mile counts.',
      amounts: [50, 100, 200],
    },
    HONEYMOON: {
      module_image_id: sampleHoneymoon.id,
      module_image_urls: sampleHoneymoon.urls,
      module_image_overlay_opacity: 0.1,
    },
    TRAVEL_AND_ACCOMMODATION: {
      schema: [
        {
          id: 1,
          hotel_name: 'The Lighthouse Inn',
          street_address_first: '40 Shoreline Road',
          street_address_second: '',
          city: 'Monterey',
          state: 'California',
          postal_code: '93940',
          discount_code: 'ANABEN',
          description: 'Five minutes on foot from the chapel. Breakfast until eleven.',
          url: 'https://lighthouse-inn.example/',
        },
      ],
    },
    GUEST_RESOURCES: {
      title: 'Good to know',
      body: 'Parking is free behind the Boathouse.\nEvenings by the sea are cool: bring a jacket.',
      link: [
        {
          url: 'https://shuttle.example/',
          link_name: 'Book the shuttle',
          description: 'From the station to the chapel.',
        },
      ],
    },
    CONTACT_US: { username: `Nina ${family}`, use_email: true, use_phone: false, phone: null },
    UPDATES: { title: 'News from the two of us' },
  }
}

export function createWebsite(profile: Profile, account: Account): Website {
  const site_id = siteIdOf(account)
  const { progress } = profile
  const filled = contents(profile)
  return {
    site: {
      id: site_id,
      registry_type: 'WEDDING',
      life_event: 'WEDDING',
      milestone: null,
    },
    password: null,
    images: progress === 'settled' ? [sampleCover, sampleHoneymoon] : [],
    modules: sections.map(([module_key, component_name, name], index) => ({
      id: account.id * 100 + index + 1,
      site_id,
      module_key,
      name,
      component_name,
      display_order: index + 1,
      hidden: false,
      draft_hidden: false,
      module_data: filled[module_key] ?? {},
      draft_module_data: structuredClone(filled[module_key] ?? {}),
      created_at: daysAgo(180),
      updated_at: progress === 'settled' ? daysAgo(12) : daysAgo(180),
    })),
  }
}
