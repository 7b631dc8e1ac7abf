import type { PremiumSetting, UserAttribute, UserImage } from '@/shell/records/couple'
import type { WeddingDetailReply } from '@/shell/records/detail'
import type { User } from '@/shell/records/user'
import { createAccount, type Account } from './account'
import { createAttributes, createDesign, createMessages, createUserImages } from './attributes'
import { createClassic, type ClassicRecord } from './classic'
import { createDetail } from './detail'
import { createGuests, type Guests } from './guests'
import { createGifts, type Gifts } from './gifts'
import { profiles, type CoupleKind, type Profile } from './profile'
import { createRegistry, type Registry } from './registry'
import { createSettings, type Settings } from './settings'
import { createUser } from './user'
import { createWebsite, type Website } from './website'
import { createWebsiteExtras, type WebsiteExtras } from './websiteExtras'

/** One couple's whole life with the service; each area of the service adds its own part. */
export interface Couple {
  profile: Profile
  account: Account
  user: User
  detail: WeddingDetailReply
  registry: Registry
  website: Website
  websiteExtras: WebsiteExtras
  guests: Guests
  attributes: UserAttribute[]
  messages: string[]
  images: UserImage[]
  design: PremiumSetting
  settings: Settings
  gifts: Gifts
  classic: ClassicRecord
}

export function createCouple(
  kind: CoupleKind = 'settled',
  account = createAccount(kind),
  profile: Profile = profiles[kind],
): Couple {
  const registry = createRegistry(profile)
  return {
    profile,
    account,
    user: createUser(profile, account),
    detail: createDetail(profile, account),
    registry,
    website: createWebsite(profile, account),
    websiteExtras: createWebsiteExtras(profile),
    guests: createGuests(profile, account),
    attributes: createAttributes(profile),
    messages: createMessages(profile),
    images: createUserImages(profile, account),
    design: createDesign(profile),
    settings: createSettings(profile),
    gifts: createGifts(profile, registry),
    classic: createClassic(profile),
  }
}
