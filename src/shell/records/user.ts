/** The signed-in user's account. */
export interface User {
  id: number | null
  origin: string | null
  affiliate_id: number | null
  /** The registry's id. */
  rid: number | null
  first_name: string | null
  last_name: string | null
  /** The e-mail address the user signs in with. */
  username: string | null
  /** The registry's address; empty until the couple has chosen one. */
  path: string | null
  creation: string | null
  setup_completed_at: string | null
  published: number | null
  login: string | null
  domain: string | null
  partnerid: number | null
  hide: number | null
  disabled: number | null
  name: string | null
  email: string | null
  timezone: string | null
  locale: string | null
  user_group_id: number | null
  avatar: string | null
  updated_at: string | null
  email_verified_at: string | null
  fraud_status: string | null
  created_at: string | null
  /** "EMAIL" or "SMS"; empty while two-factor sign-in is off. */
  mfa_method: string | null
  /** 1 for couples with a wedding website, 0 for those with the classic registry page. */
  use_site: number
}
