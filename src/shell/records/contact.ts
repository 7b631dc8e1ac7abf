import { defineRecord, flag, idOrNull, textOrNull, type RecordOf } from '../guards/defineRecord'
import { isText, isTextOrNull, shape, type Checked } from '../guards/shape'

/** One of the two people the registry is for. */
export const isRegistrant = shape({
  fname: isText,
  mname: isTextOrNull,
  lname: isTextOrNull,
  /** "bride", "groom" or "partner". */
  type: isTextOrNull,
})
export type Registrant = Checked<typeof isRegistrant>

export const contactInfo = defineRecord({
  email: textOrNull,
  /** Digits, or the international form with a leading "+". */
  phone: textOrNull,
  country_code: idOrNull,
  can_receive_sms: flag,
})
export type ContactInfo = RecordOf<typeof contactInfo>

export interface ContactChange {
  personal_email: string
  /** Digits, without the dial code. */
  personal_phone: string
  personal_phone_country_code: string
  personal_phone_can_receive_sms: '0' | '1'
  /** Only with a new password. */
  personal_pw?: string
  personal_pw_confirmation?: string
}

/** The phone that codes are sent to. */
export const phone = defineRecord({
  /** Without the dial code. */
  phone_number: textOrNull,
  country_code: textOrNull,
  can_receive_sms: flag,
  /** The couple's new number. It gets no codes until the couple has confirmed it. */
  unconfirmed_number: textOrNull,
})
export type Phone = RecordOf<typeof phone>

/** The kinds of travel the couple wants offers for, in the server's order. */
export type TravelNeeds = Record<string, boolean | number | string | null>

/** How one-time codes are sent. */
export type MfaMethod = 'EMAIL' | 'SMS'
