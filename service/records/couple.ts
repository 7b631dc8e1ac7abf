import type { UserAttribute } from '@/shell/records/couple'
import { createAccount, type Account } from './account'
import { createAttributes, createMessages } from './attributes'
import { createClassic, type ClassicRecord } from './classic/classic'
import { createDetail, type Detail } from './detail'
import { createGuests, type Guests } from './guests'
import type { ItemPictures } from './itemPictures'
import { createGifts, type Gifts } from './money/gifts'
import { addSamples } from './money/samples'
import { createPayoutSetup, type PayoutSetup } from './money/payouts'
import { createPhotos, type Photo } from './photos'
import { profiles, type CoupleKind, type Profile } from './profile'
import { createRegistry, type Registry } from './registry'
import { createSettings, type Settings } from './settings'
import { createTwoFactor, type TwoFactor } from './twoFactor'
import { createUser, type UserRecord } from './user'
import { createWebsite, type Website } from './website'
import { createWebsiteExtras, type WebsiteExtras } from './websiteExtras'

/**
 * All data of one couple. Each value is stored in one place, and every response that contains it reads it from there
 * (facts.ts, replies.ts):
 *
 * - names: `settings.registrants`
 * - greeting, date, places, honeymoon: `detail`
 * - hotels, more information, contact person (but for the e-mail address): their sections in `website`
 * - registries at other stores: `websiteExtras.registrylinks`
 * - occasion: `website.site`
 * - country and currency: `settings.payment_type`
 * - e-mail address: `account.email`; phone: `settings.phone`
 * - page address: `user.path`
 * - design of the classic page: `classic.designselection`
 * - photos and their order: `images`
 */
export interface Couple {
  /** The profile of the sample couple. */
  profile: Pick<Profile, 'progress' | 'partner'>
  account: Account
  user: UserRecord
  detail: Detail
  registry: Registry
  website: Website
  websiteExtras: WebsiteExtras
  guests: Guests
  attributes: UserAttribute[]
  messages: string[]
  images: Photo[]
  /** The couple's uploaded item pictures. */
  itemPictures: ItemPictures
  /** The files of uploaded pictures, by path. */
  uploads: Map<string, Uint8Array<ArrayBuffer>>
  settings: Settings
  twoFactor: TwoFactor
  gifts: Gifts
  payouts: PayoutSetup
  classic: ClassicRecord
}

export function createCouple(
  kind: CoupleKind = 'settled',
  account = createAccount(kind),
  profile: Profile = profiles[kind],
): Couple {
  const registry = createRegistry(profile)
  const couple: Couple = {
    profile: { progress: profile.progress, partner: profile.partner },
    account,
    user: createUser(profile, account),
    detail: createDetail(profile, account),
    registry,
    website: createWebsite(profile, account),
    websiteExtras: createWebsiteExtras(profile),
    guests: createGuests(profile, account),
    attributes: createAttributes(profile),
    messages: createMessages(profile),
    images: createPhotos(profile, account),
    itemPictures: [],
    uploads: new Map(),
    settings: createSettings(profile, account.email),
    twoFactor: createTwoFactor(),
    gifts: createGifts(profile, registry),
    payouts: createPayoutSetup(),
    classic: createClassic(profile),
  }
  if (profile.hasSamples) addSamples(couple)
  return couple
}
