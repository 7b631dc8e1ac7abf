/*
 * Assembles the start data of the classic pages from a couple's records. The modules for setup,
 * sharing, content, gifts, balance, payments and photos each deliver a part, and classicUserData
 * merges them into one flat object. classicAppData wraps that object with texts, catalogues and
 * settings that do not depend on the couple. The origin is passed down through both, because
 * several parts receive it.
 */
import type { ClassicAppData, ClassicUserData } from '@/shell/records/classic'
import type { MemeRecord } from '@/shell/records/classicSharing'
import { designCatalogue, startDesign } from '../catalogues/classicDesigns'
import { classicBalance, classicBrands } from './classicBalance'
import { classicGifts } from './classicGifts'
import { classicCurrency, classicPayments } from './classicPayments'
import { bookmarklet, contentUserData, countriesByCode } from './classicContent'
import { defaultMessage, sharingUserData } from './classicSharing'
import { setupUserData, startEmails } from './classicSetup'
import type { Couple } from '../couple'
import { countryOf } from '../facts'
import { photoData } from './photoData'
import type { Profile } from '../profile'
import { phoneForCodes } from '../twoFactor'
import { regItemsOf } from './regitems'
import { texts } from './texts'

/**
 * The position becomes the id of the sample registry, so the first trip is number 1.
 */
const sampleTrips = ['The Azores', 'Costa Rica', 'Italy', 'Japan', 'New Zealand']

/** The data that only the classic pages use. The rest of their user data is read from the other records. */
export type ClassicRecord = Pick<
  ClassicUserData,
  | 'needToSetupAccount'
  | 'partner'
  | 'micromoments'
  | 'designselection'
  | 'email_preferences'
  | 'email_tips_from_wishvale'
  | 'registry_settings'
  | 'setup_registry_type'
> & {
  /** The couple's last choice for its social picture. */
  memeIntention: MemeRecord['intention']
  /** The couple has chosen a design of its own. */
  isDesigned: boolean
}

/**
 * Makes the starting record for a profile. Only a "settled" couple counts as having its own
 * design, and only a "new" one that does not use the site still has to set up its account.
 */
export function createClassic({ usesSite, progress, partner }: Profile): ClassicRecord {
  // The e-mail preferences are copied, so that a change by one couple does not reach the shared
  // defaults in startEmails.
  return {
    needToSetupAccount: !usesSite && progress === 'new',
    partner: partner ?? '',
    micromoments: {},
    memeIntention: {},
    isDesigned: progress === 'settled',
    designselection: startDesign(),
    email_preferences: { ...startEmails },
    email_tips_from_wishvale: 1,
    registry_settings: {},
    setup_registry_type: '',
  }
}

const london = { city: 'London', state: 'England' }
/**
 * Countries without an entry get London as their city, while geo still carries their own code.
 */
const homes: Record<string, typeof london> = {
  US: { city: 'Austin', state: 'TX' },
  CA: { city: 'Toronto', state: 'ON' },
}

/** Form fields always exist, with "" for empty ones, because the forms treat a missing field as unchanged. */
export function classicUserData(couple: Couple, origin = ''): ClassicUserData {
  const { account, user, classic, settings } = couple
  const countrycode = countryOf(couple)
  // A couple may have fewer than two registrants; the name fields of a missing one become "".
  const [first, second] = settings.registrants
  // Order matters here, as later entries replace earlier ones with the same name. The couple's
  // classic record therefore wins over the setup, sharing and content parts, and the fields
  // written out below win over the record. Photo data comes after nearly all of these, so a field
  // it returns replaces one of the same name above. Spreading the record also puts memeIntention
  // and isDesigned into the user data.
  return {
    ...setupUserData(couple),
    ...sharingUserData(couple, origin),
    ...contentUserData(couple),
    ...classic,
    userid: account.id,
    rid: user.rid,
    username: account.email,
    mfaMethod: user.mfa_method,
    personal_phone: phoneForCodes(couple).phone_number,
    isES: false,
    isPL: false,
    payments: classicPayments(couple, origin),
    gifts: classicGifts(couple, origin),
    balance: classicBalance(couple),
    all_brands: classicBrands,
    product_images: {},
    apiHost: origin.replace(/^https?:\/\//, ''),
    token: account.pageKey,
    useSite: user.use_site === 1,
    feature: { hotelInfo: 1, instagram: 1, googlesearch: 1, feature_email_categories: Number(user.use_site) },
    currency: classicCurrency(couple),
    geo: { ...(homes[countrycode] ?? london), country: countrycode },
    regitems: regItemsOf(couple),
    personal_r1_fname: first?.fname ?? '',
    personal_r1_lname: first?.lname ?? '',
    personal_r2_fname: second?.fname ?? '',
    personal_r2_lname: second?.lname ?? '',
    ...photoData(couple, origin),
    design: { bodyClass: '', bodyHTML: '' },
  }
}

/**
 * Passes the origin on to the user data, the default message and the bookmarklet, so the three
 * agree on the host.
 */
export function classicAppData(couple: Couple, origin: string): ClassicAppData {
  // The texts, design catalogue and countries are shared objects, not copies. Changing them in one
  // result would change them for the next couple too.
  return {
    userData: classicUserData(couple, origin),
    xlationStrings: texts,
    mixpanel_key: '',
    cloudDomain: origin,
    cloudDomainForAWS: origin,
    sidebarAds: [],
    googleFonts: '',
    firstWithAppPromo: false,
    intercom: { appId: '', clientHash: '' },
    defaultMessage: defaultMessage(couple, origin),
    bridgeId: String(couple.account.id),
    bridgeAppId: 'wishvale',
    bridgeCampaignId: '',
    googleClientId: 'wishvale-local',
    userAgentString: 'Chrome',
    userAgentVersion: '120',
    userAgentPlatform: 'Linux',
    levelData: designCatalogue,
    supportedCountries: countriesByCode,
    bookmarklet: bookmarklet(origin),
    sampleRegistries: sampleTrips.map((destination, index) => ({ id: index + 1, destination })),
  }
}
