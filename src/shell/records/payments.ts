import { code, defineRecord, flag, text, textOrNull, type RecordOf } from '../guards/defineRecord'
import {
  isAnything,
  isBoolean,
  isCode,
  isIdOrNull,
  isLookup,
  isText,
  isTextOrNull,
  orElse,
  shape,
  type Check,
  type Checked,
} from '../guards/shape'
import { feeFields } from './fees'

/** How the couple receives gift money. */
export const paymentType = defineRecord({
  /** "BALANCE", "STRIPE", "PAYPAL" or "PAYPAL_CP"; empty if none is active. */
  online_payment_type: textOrNull,
  /** "paypal_cp" while the couple still has to link the PayPal account it chose. */
  pending_payment_type: textOrNull,
  /** Empty if unknown: the payment settings then go by where the couple is. */
  countrycode: text,
  currencycode: code,
  usecash: flag,
  usecheck: flag,
  useother: flag,
  /** The couple's own name for the custom offline option. */
  othertitle: textOrNull,
  use_wv_gives: flag,
  paypalconfirmed: flag,
  paypalverified: flag,
  /** The set-up counts as complete without an online payment type. */
  no_cta_for_offline: flag,
})
export type PaymentType = RecordOf<typeof paymentType>

/** Details of an issue. "pending.issues" means that the couple's response is being reviewed. */
export type IssueFact =
  | 'in_review'
  | 'additional_documents_required'
  | 'errant_fields'
  | 'reset_kyc'
  | 'permissions_revoked'
  | 'pending.issues'

/** A problem of a payment type. */
export const isIssue = shape({
  /** The key of the payment type, in lower case. */
  payment_type: isText,
  /** "CURRENT" while the issue is unsolved. */
  status: isText,
  /** What the issue blocks; "PAYMENTS" means receiving gifts. */
  affected_action: isText,
  data: orElse(isLookup, {}) as Check<Partial<Record<IssueFact, unknown>>>,
})
export type PaymentIssue = Checked<typeof isIssue>

export const isCurrency = shape({
  /** Gifts refer to their currency by this. */
  id: isIdOrNull,
  code: isCode,
  name: isText,
  symbol: isText,
  ...feeFields,
})
export type Currency = Checked<typeof isCurrency>

/** A country whose residents can receive money. */
export const isCountry = shape({
  countryid: isCode,
  countryname: isText,
  can_use_paypal_cp: isBoolean,
  /** The currency of bank deposits; empty if there are none. */
  stripe_currency: isTextOrNull,
})
export type SupportedCountry = Checked<typeof isCountry>

/** The couple's account with the bank-deposit provider. */
export const stripeSettings = defineRecord({
  account_id: textOrNull,
  created_at: textOrNull,
  name_verified: flag,
  /** A bank account is attached. */
  external_account: flag,
  charges_enabled: flag,
  action_required: flag,
  in_review: flag,
  payout_failed: flag,
})
export type StripeSettings = RecordOf<typeof stripeSettings>

export interface LegalName {
  first_name: string
  last_name: string
}

export interface BankDetails {
  routing_number: string
  account_number: string
}

export const stripeBankAccount = defineRecord({
  last_four: textOrNull,
})

export const payPalSettings = defineRecord({
  merchant_id: textOrNull,
  email: textOrNull,
})
export type PayPalSettings = RecordOf<typeof payPalSettings>

export const isFaq = shape({
  id: isAnything,
  question: isText,
  /** Markup. */
  answer: isText,
})
export type Faq = Checked<typeof isFaq>

export interface FaqLists {
  setup_payments: Faq[]
  prepaid_mastercard: Faq[]
}
