import { isRecord } from '../guards/shape'
import type { MemePicture, UnavailableCartEntry } from '../records/website'
import { pageSession, type PageSession } from './session'

/** The server's data for the start of the registry app, merged into `WV`. Every field is optional. */
export interface BootData {
  user_id: number
  mixpanel_key: string
  needs_setup: boolean
  tfa_required: boolean
  redirect_to: string
  /** Base URL of static pictures. */
  cdn: string
  /** Base URL of uploaded pictures. */
  cdnu: string
  /** The URL of the web site, without a trailing "/". */
  main_url: string
  user: Record<string, unknown>
  username: string
  /** The introduction to the guest tools has four steps instead of one picture. */
  rsvp_popup_new_flag: boolean
  user_email: string
  user_phone: string
  /** The couple's first names. */
  registrant_names: string[]
  /** The currency's symbol, shown before amounts. */
  currency: string
  isUsUsd: boolean
  minimum_amount: number
  maximum_amount: number
  balance: boolean
  has_flex_fund: boolean
  site: string
  env: string
  geoip: Record<string, unknown>
  gateway: string
  stripe_api_key: string
  mfa_method: string
  newRegistries: boolean
  /** Guests need a password for the couple's website. */
  siteProtected: boolean
  /** The couple edits the website; false for guests. */
  preview_status: boolean
  /** The first responses for the guests' website, by their path below "/users/resources". */
  first_replies: Record<string, unknown>
  jump_to_guestbook: boolean
  open_cart: boolean
  unavailable_cart_items: UnavailableCartEntry[]
  show_upsell_items_in_cart: boolean
  use_abandon_popup: boolean
  abandon_popup_wait_time: number
  need_gdpr: boolean
  /** The couple is looking at its own website as guests see it. */
  user_view: boolean
  recaptcha_site_key: string
  amazon_client_id: string
  amazon_sandbox: boolean
  /** Whether payout forms offer a donation to the charity programme. */
  wv_gives_for_gc_redeem_flag: boolean | number
  /** Counters for external tests of the page, by item for the cart. */
  test_data: { item_quantity_updates?: Record<number, number> }
  /** The folders of the save-the-date pictures, by size. */
  memeAssets: Record<'t' | 's' | 'l', string>
  memeBorders: MemePicture[]
  memeStamps: MemePicture[]
  countrycode: string
  currencycode: string
  currencies: unknown[]
  config: Record<string, unknown>
  feature: Record<string, unknown>
  /** Start data of the sign-up and payment set-up pages. */
  data: Record<string, unknown>
  site_settings: Record<string, unknown>
  gcmToken: string
}

/** The newer pages' session object. */
export const WV = pageSession as PageSession & Partial<BootData>

/** A feature flag from the server. */
export function featureFlag(name: string): boolean {
  const features = WV.data?.features ?? WV.feature
  return isRecord(features) && Boolean(features[name])
}
