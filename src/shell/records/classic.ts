import type { texts } from '@service/records/classic/texts'
import { part, text } from '../guards/defineRecord'
import {
  isId,
  isSwitch,
  isText,
  isTextOrNull,
  lookupOf,
  orElse,
  shape,
  shownListOf,
  ifUsable,
  where,
  type Check,
  type Checked,
  type CheckedFields,
} from '../guards/shape'
import { areSupportedCountries, contentUserData } from './classicContent'
import { designCatalogue, designSelection } from './classicDesign'
import type { GiftUserData } from './classicGifts'
import type { ClassicPayments, ClassicCurrency } from './classicPayments'
import { photoUserData } from './classicPhotos'
import { emailUserData, setupUserData } from './classicSetup'
import type { SharingUserData } from './classicSharing'
import type { StockPictures } from './itemPictures'
import { isRegItems } from './regitems'

/** Key to its texts by language code. */
const areTexts = lookupOf(ifUsable(lookupOf(ifUsable(isText, '')), {}))
export type TextTable = Checked<typeof areTexts>
/** The keys of the server's texts. The mock server has them all. */
export type ServerTextKey = keyof typeof texts

const isOn = isSwitch as Check<boolean>

/**
 * The couple's record on the classic pages. Screens update it after a save. Each area adds the fields that only its
 * own screens use. Form fields always exist; empty ones are "".
 */
export const ownUserData = {
  ...contentUserData,
  ...emailUserData,
  ...photoUserData,
  ...setupUserData,
  userid: isId,
  rid: orElse(isId, ''),
  /** The e-mail address the couple signs in with. */
  username: isText,
  /** How one-time codes are sent: "EMAIL" or "SMS"; empty while two-factor sign-in is off. */
  mfaMethod: isTextOrNull,
  personal_phone: isTextOrNull,
  /** Whether the first-run set-up is open. */
  needToSetupAccount: isOn,
  /** Accounts whose dashboard stays on the classic pages. */
  isES: isOn,
  isPL: isOn,
  /** "TARGET" for an account of the retail partner, else empty. */
  partner: isText,
  /** Whether the couple has the new website. */
  useSite: isOn,
  /** Usually on or off; some have several variants. */
  feature: ifUsable(lookupOf(isSwitch), {}),
  /** The couple's location at sign-up, with a two-letter country code. */
  geo: part({ city: text, state: text, country: text }).check,
  regitems: isRegItems,
  personal_r1_fname: isText,
  personal_r1_lname: isText,
  personal_r2_fname: isText,
  personal_r2_lname: isText,
  /** Dismissed hints. */
  micromoments: ifUsable(lookupOf(isOn), {}),
  /** The preview of the couple's page. If the class is empty, it has to be loaded. */
  design: part({ bodyClass: text, bodyHTML: text }).check,
  designselection: ifUsable(designSelection.check, designSelection.empty()),
}

export interface ClassicUserData extends CheckedFields<typeof ownUserData>, GiftUserData, SharingUserData {
  payments: ClassicPayments
  /** Contains the lowest and the highest price of an item. */
  currency: ClassicCurrency & { minimum_amount: number; maximum_amount: number }
  /** Loaded by the screens that offer them. */
  registryItemImages?: StockPictures
}

/** The server's data for the start of a classic page, merged into `App` with the couple's record. */
export const startFields = {
  xlationStrings: areTexts,
  mixpanel_key: isText,
  /** Base URL of static pictures. */
  cloudDomain: isText,
  /** Base URL of uploaded pictures and thumbnails. */
  cloudDomainForAWS: isText,
  /** Snippets of markup; the side bar shows one of them. */
  sidebarAds: shownListOf(isText),
  /** Names of the design fonts, each in quotes, separated by commas. */
  googleFonts: isText,
  /** The first screen is the page design. */
  firstWithAppPromo: isOn,
  intercom: part({ appId: text, clientHash: text }).check,
  /** The subject of e-mails that share the page. */
  defaultMessage: part({ subject: text, body: text }).check,
  bridgeId: isText,
  bridgeAppId: isText,
  bridgeCampaignId: isText,
  /** The client id for the external address book. */
  googleClientId: isText,
  userAgentString: isText,
  userAgentVersion: isText,
  userAgentPlatform: isText,
  sampleRegistries: shownListOf(
    where(shape({ id: isId, destination: isText }), ({ destination }) => destination !== ''),
  ),
  levelData: designCatalogue.check,
  supportedCountries: areSupportedCountries,
  /** The script of the bookmark that adds from any store. */
  bookmarklet: isText,
}

export interface ClassicAppData extends CheckedFields<typeof startFields> {
  userData: ClassicUserData
}
