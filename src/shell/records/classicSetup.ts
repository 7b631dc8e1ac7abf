import { onOrOff, part, text } from '../guards/defineRecord'
import {
  ifUsable,
  isAnything,
  isCode,
  isNumber,
  isSet,
  isSwitch,
  isText,
  lookupOf,
  optional,
  partlyChecked,
  shape,
  shownListOf,
  where,
  type CheckedFields,
} from '../guards/shape'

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

/** A server may send the answers of a new couple with all fields empty, which would hide what is known. */
const areAnswers = where(
  partlyChecked<SetupAnswers>({
    names1: isText,
    names2: isText,
    location: isText,
    date: isText,
    path: isText,
  }),
  ({ names1 }) => names1 !== '',
)

/** Empty without a sample, whatever the server sends for that, such as 0 or []. */
const isSampleId = optional(ifUsable(where(isText, isSet), ''))

const areOptions = shownListOf(shape({ id: isCode, name: isText }))

/** The fields of the couple's record for the first-run set-up. */
export const setupUserData = {
  personal_r1_mname: isText,
  personal_r2_mname: isText,
  isUK: isSwitch,
  honeymoon_nights: ifUsable(isNumber),
  setup_registry_type: isText,
  registryType: part({ regtype: text, text_destination: text, combo_region: text }).check,
  /** The account was made by somebody else and still needs the couple's password. */
  isShell: isSwitch,
  currencyList: areOptions,
  cashRegistryTypes: areOptions,
  experimentVariations: ifUsable(lookupOf(isSwitch), {}),
  partnerData: ifUsable(lookupOf(isAnything), {}),
  /** Ids of the sample registry or item that the couple starts with. The set-up itself notes them from the page's URL. */
  sampleRegistry: isSampleId,
  sampleRegistryItem: isSampleId,
  /** Set after the first step, until the sign-up is complete. */
  setupData: optional(ifUsable(areAnswers)),
}

export type SetupUserData = CheckedFields<typeof setupUserData>

const emailPreferences = part({
  gift_notifications: onOrOff,
  partner_offers: onOrOff,
  travel: onOrOff,
  time_to_wedding: onOrOff,
  promotions: onOrOff,
})
export type EmailKind = keyof typeof emailPreferences.empty

export const emailUserData = {
  email_preferences: emailPreferences.check,
  email_tips_from_wishvale: isSwitch,
}
export type EmailUserData = CheckedFields<typeof emailUserData>
