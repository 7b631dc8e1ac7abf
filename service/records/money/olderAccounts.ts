import type { ClassicPayPal, ClassicWePay } from '@/shell/records/classicPayments'
import type { Settings } from '../settings'

/**
 * The account behind the older PayPal payout. That its e-mail address is confirmed and its bank linked stands in
 * `payment_type`, where every page reads it.
 */
export interface PayPalAccount {
  step: ClassicPayPal['step']
  email: string
  firstName: string
  lastName: string
  /** What PayPal asks for before it lets guests pay by card. */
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

/** No e-mail leaves the local service, so the couple counts as having followed its link. */
export function confirmWePay({ wePay }: Settings): void {
  wePay.valid |= WEPAY_CONFIRMED
}

export function savePayPalEmail({ payPalAccount, payment_type }: Settings, email: string): void {
  Object.assign(payPalAccount, { email, step: 'verify-email' })
  Object.assign(payment_type, { paypalconfirmed: false, paypalverified: false })
  // Whatever else pays the couple stays in force until PayPal can.
  payment_type.online_payment_type ??= 'PAYPAL'
}

export function confirmPayPalEmail({ payPalAccount, payment_type }: Settings): void {
  payment_type.paypalconfirmed = true
  if (payPalAccount.step === 'verify-email') payPalAccount.step = 'verify-names'
}

/** PayPal knows the account by the name of one of the couple. */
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

/** Turns PayPal on, or says what is still missing there. */
export function checkPayPal({ payPalAccount, payment_type }: Settings): string | undefined {
  if (!payPalAccount.isBusiness) return 'upgrade'
  if (!payment_type.paypalconfirmed) return 'unconfirmed'
  if (!payPalAccount.hasBank) return 'nobank'
  payPalAccount.step = 'success'
  Object.assign(payment_type, { paypalverified: true, online_payment_type: 'PAYPAL' })
  return undefined
}
