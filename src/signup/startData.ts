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
  /** The country that uses it. */
  countryid?: string | null
  display_order?: number | null
}

interface SourceOption {
  id: number
  option_name: string
  show_comment_field: boolean
  comment_field_label?: string | null
}

/** What the service gives every visitor who signs up. Any field can be missing. */
export interface SignupStartData {
  config: { main_url: string; assets_url: string }
  mixpanel_key: string
  geoip: { city?: string; state?: string; iso_code?: string }
  /** The account that the service already holds for the visitor. */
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

/** Where a request goes: the web site's page stands on the service itself. */
export const serviceAddress = (path: string) => (WV.isApp ? mainUrl() : '') + path

/** One of the pictures beside the steps. */
export const stepPicture = (name: string) => `${assetUrl()}/assets/img/signup/${name}`
