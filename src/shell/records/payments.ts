/** How the couple receives gift money. */
export interface PaymentType {
  /** "BALANCE", "STRIPE", "PAYPAL" or "PAYPAL_CP"; empty if none is active. */
  online_payment_type: string | null
  /** "paypal_cp" while the couple still has to link the PayPal account it chose. */
  pending_payment_type: string | null
  countrycode: string
  currencycode: string
  usecash: boolean
  usecheck: boolean
  useother: boolean
  /** The couple's own name for the custom offline option. */
  othertitle: string | null
  use_wv_gives: boolean
  paypalconfirmed: boolean
  paypalverified: boolean
  /** The couple counts as set up without an online type. */
  no_cta_for_offline: boolean
}

/** Details of an issue. "pending.issues" means that the couple's response is being reviewed. */
export type IssueFact =
  | 'in_review'
  | 'additional_documents_required'
  | 'errant_fields'
  | 'reset_kyc'
  | 'permissions_revoked'
  | 'pending.issues'

/** One open problem of a payout channel. */
export interface PaymentIssue {
  /** The payment type's key in lower case. */
  payment_type: string
  /** "CURRENT" while the issue is unsolved. */
  status: string
  /** What it blocks; "PAYMENTS" means receiving gifts. */
  affected_action: string
  data: Partial<Record<IssueFact, unknown>>
}

export interface Currency {
  id: number
  code: string
  name: string
  symbol: string
  stripe_percent_fee: number
  stripe_flat_fee: number
  pppercentfee: number | string | null
  ppflatfee: number | string | null
  ppcp_percent_fee: number | string | null
  ppcp_flat_fee: number | string | null
}

/** A country whose residents can receive money. */
export interface SupportedCountry {
  countryid: string
  countryname: string
  can_use_paypal_cp: boolean
  /** What bank deposits are paid in; empty where there are none. */
  stripe_currency: string | null
}

/** The couple's account with the bank-deposit provider. */
export interface StripeSettings {
  account_id: string | null
  created_at: string | null
  name_verified: boolean
  /** A bank account is attached. */
  external_account: boolean
  charges_enabled: boolean
  action_required: boolean
  in_review: boolean
  payout_failed: boolean
}

export interface LegalName {
  first_name: string
  last_name: string
}

export interface BankDetails {
  routing_number: string
  account_number: string
}

export interface StripeBankAccount {
  last_four: string | null
}

export interface PayPalSettings {
  merchant_id: string | null
  email: string | null
}

export interface Faq {
  id: number
  question: string
  /** Markup. */
  answer: string
}

export interface FaqLists {
  setup_payments: Faq[]
  prepaid_mastercard: Faq[]
}
