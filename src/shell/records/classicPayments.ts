type Flag = boolean | number

export interface MailingAddress {
  line1: string
  line2: string
  city: string
  /** From the country's list; empty for a country without one. */
  regionid: string | number
  /** Typed, for a country without a list. */
  regionname: string
  zip: string
  /** Two-letter code. */
  country: string
}

/** The state of the PayPal set-up. */
export interface ClassicPayPal {
  used: Flag
  allowed: Flag
  /** PayPal's page for new accounts. */
  onboardingurl: string
  /** "onboarding", "email", "verify-email", "verify-names", "verify-bank" or "success". */
  step: string
  email: string
  /** "accepting payments" once all is well. */
  status: string
  statustext: string
  firstName: string
  lastName: string
  confirmed: Flag
  verified: Flag
}

export interface ClassicWePay {
  used: Flag
  /** Bits; 2 stands for a confirmed account, 7 for one that accepts payments. */
  valid: number
  email: string
  user_name: string
}

/** All payment settings. Responses replace them as a whole. */
export interface ClassicPayments {
  currencycode: string
  countrycode: string
  /** "BALANCE" for the wallet; empty when there is none. */
  online_payment_type: string
  cash: { used: Flag }
  check: {
    used: Flag
    /** 1 or "1" if guests see the address. */
    showaddress: number | string
    address: MailingAddress
  }
  custom: { used: Flag; details: { title: string; link: string; details: string } }
  balance: { used: Flag; statustext: string }
  paypal: ClassicPayPal
  wepay: ClassicWePay
}

export interface ClassicCurrency {
  symbol: string
  /** The symbol as markup. */
  symbolent: string
  code: string
  name: string
  /** Guests can pay online in it. */
  allow_credit_card: Flag
}
