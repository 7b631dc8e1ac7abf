import type { ClassicPayPal, ClassicWePay } from '@/shell/records/classicPayments'
import type { Settings } from '../settings'

/**
 * The account for the older PayPal payouts. Whether its e-mail address is confirmed and its bank is linked is stored
 * in `payment_type`.
 */
export interface PayPalAccount {
  step: ClassicPayPal['step']
  email: string
  firstName: string
  lastName: string
  /** PayPal's requirements for card payments. */
  isBusiness: boolean
  hasBank: boolean
}

export type WePayAccount = Pick<ClassicWePay, 'valid' | 'email' | 'user_name'>

/** The bits of `valid`. */
const WEPAY_CONFIRMED = 2
export const WEPAY_COMPLETE = 7

interface Owner {
  email: string
  name: [first: string, last: string]
}

export function createPayPalAccount(isWorking: boolean, { email, name: [firstName, lastName] }: Owner) {
  const account: PayPalAccount = {
    step: isWorking ? 'success' : 'onboarding',
    email: isWorking ? email : '',
    firstName: isWorking ? firstName : '',
    lastName: isWorking ? lastName : '',
    isBusiness: isWorking,
    hasBank: isWorking,
  }
  return account
}

export const createWePayAccount = (isThere: boolean, { email, name }: Owner): WePayAccount =>
  isThere ? { valid: 1, email, user_name: name.join(' ') } : { valid: 0, email: '', user_name: '' }

/** The mock server sends no e-mails, so their links count as opened. */
export function confirmWePay({ wePay }: Settings): void {
  wePay.valid |= WEPAY_CONFIRMED
}

export function savePayPalEmail({ payPalAccount, payment_type }: Settings, email: string): void {
  Object.assign(payPalAccount, { email, step: 'verify-email' })
  Object.assign(payment_type, { paypalconfirmed: false, paypalverified: false })
  // The current payment type stays active until PayPal is ready.
  payment_type.online_payment_type ??= 'PAYPAL'
}

export function confirmPayPalEmail({ payPalAccount, payment_type }: Settings): void {
  payment_type.paypalconfirmed = true
  if (payPalAccount.step === 'verify-email') payPalAccount.step = 'verify-names'
}

/** The account has the name of one of the two. */
export function verifyPayPalNames({ payPalAccount, registrants }: Settings, first: string, last: string) {
  const plain = (name: string | null) => (name ?? '').trim().toLowerCase()
  const owner = registrants.find(
    ({ fname, lname }) => plain(fname) === plain(first) && plain(lname) === plain(last),
  )
  if (owner) {
    Object.assign(payPalAccount, { firstName: owner.fname, lastName: owner.lname, step: 'verify-bank' })
  }
  return owner !== undefined
}

/** Enables PayPal, or returns what is still missing. */
export function checkPayPal({ payPalAccount, payment_type }: Settings): string | undefined {
  if (!payPalAccount.isBusiness) return 'upgrade'
  if (!payment_type.paypalconfirmed) return 'unconfirmed'
  if (!payPalAccount.hasBank) return 'nobank'
  payPalAccount.step = 'success'
  Object.assign(payment_type, { paypalverified: true, online_payment_type: 'PAYPAL' })
  return undefined
}
