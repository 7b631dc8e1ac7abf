import type { ContentUserData, SupportedCountries } from './classicContent'
import type { GiftUserData } from './classicGifts'
import type { ClassicCurrency, ClassicPayments } from './classicPayments'
import type { DesignCatalogue, DesignSelection } from './classicDesign'
import type { PhotoUserData } from './classicPhotos'
import type { EmailUserData, SetupUserData } from './classicSetup'
import type { SharingUserData } from './classicSharing'
import type { StockPictures } from './itemPictures'
import type { RegItems } from './regitems'

/** Key to its texts by language code. */
export type TextTable = Record<string, Record<string, string>>

/**
 * The couple's record as the classic pages know it. Screens patch it in place after a save. Each area adds
 * the fields that only its own screens use; form fields are always sent, empty ones as "".
 */
export interface ClassicUserData
  extends SetupUserData, EmailUserData, GiftUserData, PhotoUserData, SharingUserData, ContentUserData {
  userid: number
  rid: number
  /** The e-mail address the couple signs in with. */
  username: string
  /** How one-time codes come: "EMAIL" or "SMS"; empty while two-factor sign-in is off. */
  mfaMethod: string | null
  personal_phone: string | null
  /** The first-run set-up is due. */
  needToSetupAccount: boolean
  /** Accounts whose dashboard stays on the classic pages. */
  isES: boolean
  isPL: boolean
  /** "TARGET" for an account of the retail partner, else empty. */
  partner: string
  payments: ClassicPayments
  /** The couple uses the one-page website. */
  useSite: boolean
  feature: Record<string, number>
  /** With the least and the most that an item may cost. */
  currency: ClassicCurrency & { minimum_amount: number; maximum_amount: number }
  /** Where the couple was when they signed up; the country is a two-letter code. */
  geo: { city: string; state: string; country: string }
  regitems: RegItems
  personal_r1_fname: string
  personal_r1_lname: string
  personal_r2_fname: string
  personal_r2_lname: string
  /** Prompts that the couple has dismissed. */
  micromoments: Record<string, boolean>
  /** The preview of the couple's page; an empty class asks for a new one. */
  design: { bodyClass: string; bodyHTML: string }
  designselection: DesignSelection
  /** Loaded by the screens that offer them. */
  registryItemImages?: StockPictures
  /** Where a picture for an item is uploaded to. */
  item_photo_url: string
}

/** What the service sends when a classic page starts; merged into `App` field by field. */
export interface ClassicAppData {
  userData: ClassicUserData
  xlationStrings: TextTable
  mixpanel_key: string
  /** Base address of the service's static pictures. */
  cloudDomain: string
  /** Base address of uploaded pictures and thumbnails. */
  cloudDomainForAWS: string
  /** Snippets of markup; the side bar shows one of them. */
  sidebarAds: string[]
  /** Names of the design fonts, each in quotes, separated by commas. */
  googleFonts: string
  /** The first screen is the page design. */
  firstWithAppPromo: boolean
  intercom: { appId: string; clientHash: string }
  /** Of an e-mail that shares the page. */
  defaultMessage: { subject: string; body: string }
  bridgeId: string
  bridgeAppId: string
  bridgeCampaignId: string
  /** Under which the outside address book knows this service. */
  googleClientId: string
  userAgentString: string
  userAgentVersion: string
  userAgentPlatform: string
  /** Registries of other couples, to get ideas from. */
  sampleRegistries: { id: number | string; destination: string }[]
  /** The design catalogue. */
  levelData: DesignCatalogue
  /** By their codes, in the order in which they are offered. */
  supportedCountries: SupportedCountries
  /** The script of the bookmark that adds from any store. */
  bookmarklet: string
}

export interface ClassicBootReply {
  appData: ClassicAppData
  /** The couple's page style, as style elements. */
  styleData: { style: string }
}
