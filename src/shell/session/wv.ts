import { readFields, type Fields } from '../guards/readFields'
import {
  isBoolean,
  isCode,
  isId,
  isNumber,
  isRecord,
  isSet,
  isText,
  listOf,
  partlyChecked,
  shape,
  type Check,
} from '../guards/shape'
import type { UnavailableCartEntry } from '../records/website'
import { pageSession, type PageSession } from './session'

const areMemePictures = listOf(shape({ id: isNumber, filename: isCode }))

const bootFields = {
  user_id: isId,
  mixpanel_key: isText,
  needs_setup: isBoolean,
  tfa_required: isBoolean,
  redirect_to: isText,
  /** Base URL of static pictures. */
  cdn: isText,
  /** Base URL of uploaded pictures. */
  cdnu: isText,
  /** The URL of the web site, without a trailing "/". */
  main_url: isText,
  user: isRecord,
  username: isText,
  /** The introduction to the guest tools has four steps instead of one picture. */
  rsvp_popup_new_flag: isBoolean,
  user_email: isText,
  user_phone: isText,
  /** The couple's first names. */
  registrant_names: listOf(isText),
  /** The currency's symbol, shown before amounts. */
  currency: isText,
  isUsUsd: isBoolean,
  minimum_amount: isNumber,
  maximum_amount: isNumber,
  balance: isBoolean,
  has_flex_fund: isBoolean,
  site: isText,
  env: isText,
  geoip: isRecord,
  gateway: isText,
  stripe_api_key: isText,
  mfa_method: isText,
  newRegistries: isBoolean,
  /** Guests need a password for the couple's website. */
  siteProtected: isBoolean,
  /** The couple edits the website; false for guests. */
  preview_status: isBoolean,
  /** The first responses for the guests' website, by their path below "/users/resources". */
  first_replies: isRecord,
  jump_to_guestbook: isBoolean,
  open_cart: isBoolean,
  unavailable_cart_items: listOf(
    partlyChecked<UnavailableCartEntry>({ itemid: isNumber, itemname: isText, name: isText }),
  ),
  show_upsell_items_in_cart: isBoolean,
  use_abandon_popup: isBoolean,
  abandon_popup_wait_time: isNumber,
  need_gdpr: isBoolean,
  /** The couple is looking at its own website as guests see it. */
  user_view: isBoolean,
  recaptcha_site_key: isText,
  amazon_client_id: isText,
  amazon_sandbox: isBoolean,
  /** Whether payout forms offer a donation to the charity programme. */
  wv_gives_for_gc_redeem_flag: isBoolean,
  /** Counters for external tests of the page, by item for the cart. */
  test_data: isRecord as Check<{ item_quantity_updates?: Record<number, number> }>,
  /** The folders of the save-the-date pictures, by size. */
  memeAssets: shape({ t: isText, s: isText, l: isText }),
  memeBorders: areMemePictures,
  memeStamps: areMemePictures,
  countrycode: isText,
  currencycode: isText,
  feature: isRecord,
  /** Start data of the sign-up and payment set-up pages. */
  data: isRecord,
  site_settings: isRecord,
}

/** The server's data for the start of the registry app, merged into `WV`. */
export type BootData = Fields<typeof bootFields>

/** The newer pages' session object. Of the server's data, only the URL of the web site is always there. */
export const WV = pageSession as PageSession & Partial<BootData> & Pick<BootData, 'main_url'>

export function addToSession(data: Record<string, unknown>): void {
  Object.assign(WV, readFields(data, bootFields))
  WV.main_url = (WV.main_url || (WV.isApp ? WV.wvHost : location.origin)).replace(/\/$/, '')
}

// On the web site, the page contains the data.
addToSession({ ...WV })

/** A feature flag from the server. */
export function featureFlag(name: string): boolean {
  const features = WV.data?.features ?? WV.feature
  return isRecord(features) && isSet(features[name])
}
