import { readFields, type Fields } from '@/shell/guards/readFields'
import {
  isAnything,
  isBoolean,
  isCode,
  isId,
  isNumber,
  isNumberOrNull,
  isRecord,
  isText,
  isTextOrNull,
  listOf,
  lookupOf,
  orElse,
  shape,
  type Check,
  type Checked,
} from '@/shell/guards/shape'
import { feeFields } from '@/shell/records/fees'
import { WV } from '@/shell/session/wv'
import type { SignupData } from './signupData'

const isSignupCountry = shape({
  countryid: isCode,
  countryname: isText,
  /** In Spanish. */
  escountryname: isTextOrNull,
  /** The currency of bank deposits; empty if there are none. */
  stripe_currency: isTextOrNull,
  can_use_paypal_cp: isAnything,
})
export type SignupCountry = Checked<typeof isSignupCountry>

const isSignupCurrency = shape({
  code: isCode,
  name: isText,
  /** In Spanish. */
  esname: isTextOrNull,
  symbol: isText,
  /** The country that uses the currency. */
  countryid: isTextOrNull,
  display_order: isNumberOrNull,
  ...feeFields,
})
export type SignupCurrency = Checked<typeof isSignupCurrency>

const isSourceOption = shape({
  id: isNumber,
  option_name: isCode,
  show_comment_field: isBoolean,
  comment_field_label: isTextOrNull,
})

export const startFields = {
  config: shape({ main_url: isText, assets_url: isText }),
  /** The URL of the web site in the registry app's session data. */
  main_url: isText,
  mixpanel_key: isText,
  geoip: shape({ city: isText, state: isText, iso_code: isText }),
  /** The visitor's existing account, if there is one. */
  shell_user: isRecord as Check<Partial<SignupData> & { id?: number | string }>,
  currencies: listOf(isSignupCurrency),
  eur_countries: listOf(isCode),
  countriessupported: listOf(isSignupCountry),
  source_options: listOf(isSourceOption),
  /** Sample items, by type of registry. */
  registries: lookupOf(orElse(listOf(shape({ id: isId })), [])),
  recaptcha_site_key: isText,
  affiliate_id: isAnything,
  user_id: isAnything,
  signup_date: isAnything,
  wedding_date: isAnything,
  countrycode: isText,
  currencycode: isText,
}

/** The data that every sign-up starts with. Every field is optional. */
export const startData = () => (WV.data ?? {}) as Partial<Fields<typeof startFields>>

export function setStartData(data: Record<string, unknown> = {}): void {
  WV.data = readFields(data, startFields)
}

export const mainUrl = () => startData().config?.main_url || startData().main_url || WV.main_url

/** The URL of a request. On the web site, the page has the server's own origin. */
export const serverUrl = (path: string) => (WV.isApp ? mainUrl() : '') + path

/** The URL of a picture shown beside a step. */
export const stepPicture = (name: string) =>
  `${startData().config?.assets_url || mainUrl()}/assets/img/signup/${name}`
