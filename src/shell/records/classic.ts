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
 * The couple's record on the classic pages. Screens update it after a save. Each area adds the fields that only its
 * own screens use. Form fields always exist; empty ones are "".
 */
export interface ClassicUserData
  extends SetupUserData, EmailUserData, GiftUserData, PhotoUserData, SharingUserData, ContentUserData {
  userid: number
  rid: number
  /** The e-mail address the couple signs in with. */
  username: string
  /** How one-time codes are sent: "EMAIL" or "SMS"; empty while two-factor sign-in is off. */
  mfaMethod: string | null
  personal_phone: string | null
  /** Whether the first-run set-up is open. */
  needToSetupAccount: boolean
  /** Accounts whose dashboard stays on the classic pages. */
  isES: boolean
  isPL: boolean
  /** "TARGET" for an account of the retail partner, else empty. */
  partner: string
  payments: ClassicPayments
  /** Whether the couple has the new website. */
  useSite: boolean
  feature: Record<string, number>
  /** Contains the lowest and the highest price of an item. */
  currency: ClassicCurrency & { minimum_amount: number; maximum_amount: number }
  /** The couple's location at sign-up, with a two-letter country code. */
  geo: { city: string; state: string; country: string }
  regitems: RegItems
  personal_r1_fname: string
  personal_r1_lname: string
  personal_r2_fname: string
  personal_r2_lname: string
  /** Dismissed hints. */
  micromoments: Record<string, boolean>
  /** The preview of the couple's page. If the class is empty, it has to be loaded. */
  design: { bodyClass: string; bodyHTML: string }
  designselection: DesignSelection
  /** Loaded by the screens that offer them. */
  registryItemImages?: StockPictures
  /** The upload URL for item pictures. */
  item_photo_url: string
}

/** The server's data for the start of a classic page, merged into `App`. */
export interface ClassicAppData {
  userData: ClassicUserData
  xlationStrings: TextTable
  mixpanel_key: string
  /** Base URL of static pictures. */
  cloudDomain: string
  /** Base URL of uploaded pictures and thumbnails. */
  cloudDomainForAWS: string
  /** Snippets of markup; the side bar shows one of them. */
  sidebarAds: string[]
  /** Names of the design fonts, each in quotes, separated by commas. */
  googleFonts: string
  /** The first screen is the page design. */
  firstWithAppPromo: boolean
  intercom: { appId: string; clientHash: string }
  /** The subject of e-mails that share the page. */
  defaultMessage: { subject: string; body: string }
  bridgeId: string
  bridgeAppId: string
  bridgeCampaignId: string
  /** The client id for the external address book. */
  googleClientId: string
  userAgentString: string
  userAgentVersion: string
  userAgentPlatform: string
  /** Sample registries. */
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
