import { defineRecord, onOrOff, part, text, type RecordOf } from '../guards/defineRecord'
import { ifUsable, isNumber, isSwitch, nullable, where } from '../guards/shape'

const address = part({
  line1: text,
  line2: text,
  city: text,
  /** From the country's list; empty for a country without one. */
  regionid: text,
  /** Typed, for a country without a list. */
  regionname: text,
  zip: text,
  /** Two-letter code. */
  country: text,
})
export type MailingAddress = typeof address.empty

/** The state of the PayPal set-up. */
const paypal = part({
  used: onOrOff,
  allowed: onOrOff,
  /** PayPal's page for new accounts. */
  onboardingurl: text,
  /** "onboarding", "email", "verify-email", "verify-names", "verify-bank" or "success". */
  step: text,
  email: text,
  /** "accepting payments" once all is well. */
  status: text,
  statustext: text,
  firstName: text,
  lastName: text,
  confirmed: onOrOff,
  verified: onOrOff,
})
export type ClassicPayPal = typeof paypal.empty

const wepay = part({
  used: onOrOff,
  /** Bits; 2 stands for a confirmed account, 7 for one that accepts payments. */
  valid: { check: ifUsable(isNumber, 0), empty: 0 },
  email: text,
  user_name: text,
})
export type ClassicWePay = typeof wepay.empty

/** `null` if the server does not say. A save of the other option must not switch it off then. */
const onOrOffOrNull = {
  check: where(nullable(isSwitch), (used) => used !== undefined),
  empty: null as boolean | number | null,
}

/** All payment settings. Responses replace them as a whole. */
export const classicPayments = defineRecord({
  currencycode: text,
  countrycode: text,
  /** "BALANCE" for the wallet; empty when there is none. */
  online_payment_type: text,
  cash: part({ used: onOrOffOrNull }),
  /** With `showaddress`, guests see the address. */
  check: part({ used: onOrOffOrNull, showaddress: onOrOff, address }),
  custom: part({ used: onOrOff, details: part({ title: text, link: text, details: text }) }),
  balance: part({ used: onOrOff, statustext: text }),
  paypal,
  wepay,
})
export type ClassicPayments = RecordOf<typeof classicPayments>

export interface ClassicCurrency {
  symbol: string
  /** The symbol as markup. */
  symbolent: string
  code: string
  name: string
  /** Guests can pay online in it. */
  allow_credit_card: boolean | number
}
