import type { SupportedCountry } from '@/shell/records/payments'
import { WV } from '@/shell/session/wv'
import type { SignupData } from './signupData'

export interface SignupCountry extends Pick<
  SupportedCountry,
  'countryid' | 'countryname' | 'stripe_currency'
> {
  can_use_paypal_cp?: boolean | number
  /** In Spanish. */
  escountryname?: string
}

export interface SignupCurrency {
  code: string
  name: string
  /** In Spanish. */
  esname?: string
  symbol: string
  /** The country that uses the currency. */
  countryid?: string | null
  display_order?: number | null
}

interface SourceOption {
  id: number
  option_name: string
  show_comment_field: boolean
  comment_field_label?: string | null
}

/** The data that every sign-up starts with. Every field is optional. */
export interface SignupStartData {
  config: { main_url: string; assets_url: string }
  mixpanel_key: string
  geoip: { city?: string; state?: string; iso_code?: string }
  /** The visitor's existing account, if there is one. */
  shell_user: (Partial<SignupData> & { id?: number }) | null
  currencies: SignupCurrency[]
  eur_countries: string[]
  countriessupported: SignupCountry[]
  source_options: SourceOption[]
  recaptcha_site_key: string
  affiliate_id: unknown
  user_id: unknown
  signup_date: unknown
  wedding_date: unknown
}

export const startData = () => (WV.data ?? {}) as Partial<SignupStartData>

const assetUrl = () => startData().config?.assets_url ?? ''
export const mainUrl = () => startData().config?.main_url ?? ''

/** The URL of a request. On the web site, the page has the server's own origin. */
export const serverUrl = (path: string) => (WV.isApp ? mainUrl() : '') + path

/** The URL of a picture shown beside a step. */
export const stepPicture = (name: string) => `${assetUrl()}/assets/img/signup/${name}`
