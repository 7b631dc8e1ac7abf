/** An entry of a list from the server. */
interface ListEntry {
  id: string
  name: string
}

/** A typed place. The other fields are added once the maps service has found it. */
export interface Destination {
  destination: string
  place_id?: string
  latitude?: number
  longitude?: number
  city?: string
  state?: string
  /** Two-letter code; a place with one is complete. */
  country?: string
}

/** The payout option for online gifts: the balance or a bank account. */
export type Payout = 'balance' | 'wepay'

/** The answers of the first-run set-up, passed from step to step. */
export interface SetupAnswers {
  names1: string
  names2: string
  /** "Springfield, IL" */
  location: string
  /** "2027-06-12", or empty. */
  date: string
  currency: string
  /** A honeymoon registry, or one for anything. */
  type: 'h' | 'a'
  /** 30 stands for 30 or more. */
  nights: number
  /** Kind of cash registry, such as "31 down". */
  registry: string
  /** Template of the chosen kind of trip. */
  trip: number
  /** The path of the couple's page. */
  path: string
  signup_pw2?: string
  destination?: Destination
  isDestinationOpen?: boolean
  /** The index of the chosen kind of trip. */
  theme?: number
  payout?: Payout
}

/** The fields of the couple's record for the first-run set-up. */
export interface SetupUserData {
  personal_r1_mname: string
  personal_r2_mname: string
  isUK: boolean
  honeymoon_nights: number | null
  setup_registry_type: string
  registryType: { regtype: string; text_destination: string; combo_region?: string }
  /** The account was made by somebody else and still needs the couple's password. */
  isShell: boolean
  currencyList: ListEntry[]
  cashRegistryTypes: ListEntry[]
  experimentVariations: { paymentCCLogos2018?: number }
  partnerData: { target?: unknown; riduver?: unknown }
  /** Ids of the sample registry or item that the couple starts with, from the page's URL. */
  sampleRegistry?: string
  sampleRegistryItem?: string
  /** Set after the first step, until the sign-up is complete. */
  setupData?: SetupAnswers
}

/** A ready-made design; those with a name for the set-up are its kinds of trip. */
export interface TripPreset {
  setupname: string
  setuporder: number
  /** Name of its picture. */
  tclass: string
  templateid: number
}

export type EmailKind = 'gift_notifications' | 'partner_offers' | 'travel' | 'time_to_wedding' | 'promotions'

export interface EmailUserData {
  email_preferences: Record<EmailKind, boolean | number>
  email_tips_from_wishvale: boolean | number
}
