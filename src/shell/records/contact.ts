/** One of the two people the registry is for. */
export interface Registrant {
  fname: string | null
  mname: string | null
  lname: string | null
  /** "bride", "groom" or "partner". */
  type: string | null
}

export interface ContactInfo {
  email: string | null
  /** Digits, or the international form with a leading "+". */
  phone: string | null
  country_code: string | null
  can_receive_sms: boolean | number | string | null
}

/** The phone that codes are sent to. */
export interface Phone {
  /** Without the dial code. */
  phone_number: string | null
  country_code: string | null
  can_receive_sms: boolean
}

/** The kinds of travel the couple wants offers for, in the service's order. */
export type TravelNeeds = Record<string, boolean | number>

/** Where one-time codes go. */
export type MfaMethod = 'EMAIL' | 'SMS'
