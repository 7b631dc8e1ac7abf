/*
 * Translates a couple's records into the data that the classic pages expect. A small record holds
 * what no other record knows, and the user data merges it with the profile, user, wedding details
 * and registry. The app data then wraps the user data together with texts and settings for the
 * page. Apart from createClassic, which makes the starting record, the functions only read from
 * the couple.
 */
import type { ClassicAppData, ClassicUserData } from '@/shell/records/classic'
import type { Couple } from './couple'
import { currencies } from './money'
import type { Profile } from './profile'
import { texts } from './texts'

/** What only the classic pages know of a couple; the rest of their user data comes from the other records. */
export type ClassicRecord = Pick<
  ClassicUserData,
  'needToSetupAccount' | 'partner' | 'micromoments' | 'slideshowPhotos' | 'hasShared' | 'designselection'
>

/**
 * Account setup is asked for only if the couple does not use the site and its progress is still
 * "new".
 */
export function createClassic({ usesSite, progress }: Profile): ClassicRecord {
  return {
    needToSetupAccount: !usesSite && progress === 'new',
    partner: '',
    micromoments: {},
    slideshowPhotos: [],
    hasShared: false,
    designselection: {},
  }
}

/** "2027-06-12" as the classic pages know it: "6/12/2027", and in words. */
function weddingDate(date: string | null): Pick<ClassicUserData, 'wedding_date' | 'wedding_date_str'> {
  // Without a date both fields are empty strings, in line with the rule for form fields.
  if (!date) return { wedding_date: '', wedding_date_str: '' }
  // Number drops the leading zeros: "06" becomes 6, which gives "6/12/2027".
  const [year, month, day] = date.split('-').map(Number)
  // The date is read and formatted in UTC. With a local zone west of UTC, midnight on June 12
  // would come out as June 11.
  const inWords = new Date(`${date}T00:00:00Z`).toLocaleDateString('en-US', {
    dateStyle: 'long',
    timeZone: 'UTC',
  })
  return { wedding_date: `${month}/${day}/${year}`, wedding_date_str: inWords }
}

const london = { city: 'London', state: 'England' }
/**
 * Other countries fall back to London, but keep their own country code in geo.
 */
const homes: Record<string, typeof london> = {
  US: { city: 'Austin', state: 'TX' },
  CA: { city: 'Toronto', state: 'ON' },
}

/** Form fields are always there, empty ones as "": the forms take a missing one for unchanged. */
export function classicUserData({ profile, user, detail, classic, registry }: Couple): ClassicUserData {
  const { currencycode, countrycode } = profile
  // An unknown code finds nothing; the symbol is then empty and the code itself serves as the
  // name.
  const currency = currencies.find(({ code }) => code === currencycode)
  // Expects two name pairs in the profile. Destructuring throws if one of them is missing.
  const [[firstName, lastName], [partnerFirstName, partnerLastName]] = profile.names
  return {
    ...classic,
    ...weddingDate(detail.date),
    userid: user.id ?? 0,
    rid: user.rid ?? 0,
    username: user.username ?? '',
    isES: false,
    isPL: false,
    payments: { currencycode, countrycode },
    useSite: user.use_site === 1,
    publishPath: user.path ?? '',
    feature: { hotelInfo: 1, instagram: 1, googlesearch: 1 },
    currency: { symbol: currency?.symbol ?? '', code: currencycode, name: currency?.name ?? currencycode },
    geo: { ...(homes[countrycode] ?? london), country: countrycode },
    regitems: { list: registry.items.map(({ id, name }) => ({ id, name })) },
    personal_r1_fname: firstName,
    personal_r1_lname: lastName,
    personal_r2_fname: partnerFirstName,
    personal_r2_lname: partnerLastName,
    design: { bodyClass: '', bodyHTML: '' },
    registryItemImages: {},
    meme: { generated: {} },
    contacts: { contacts: [] },
  }
}

/**
 * The origin serves as both cloud domains, and the account id is turned into a string for
 * bridgeId.
 */
export function classicAppData(couple: Couple, origin: string): ClassicAppData {
  return {
    userData: classicUserData(couple),
    xlationStrings: texts,
    mixpanel_key: '',
    cloudDomain: origin,
    cloudDomainForAWS: origin,
    sidebarAds: [],
    googleFonts: '',
    firstWithAppPromo: false,
    intercom: { appId: '', clientHash: '' },
    bridgeId: String(couple.account.id),
    bridgeAppId: 'wishvale',
    bridgeCampaignId: '',
    userAgentString: 'Chrome',
    userAgentVersion: '120',
    userAgentPlatform: 'Linux',
    supportedCountries: {},
  }
}
