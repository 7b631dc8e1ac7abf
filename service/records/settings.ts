import type { Registrant, TravelNeeds } from '@/shell/records/contact'
import type { MailingAddress } from '@/shell/records/classicPayments'
import type {
  LegalName,
  PaymentIssue,
  PaymentType,
  PayPalSettings,
  StripeSettings,
} from '@/shell/records/payments'
import { daysAgo } from './moments'
import { canUsePayPal } from './money/money'
import {
  createPayPalAccount,
  createWePayAccount,
  type PayPalAccount,
  type WePayAccount,
} from './money/olderAccounts'
import type { Profile } from './profile'
import type { StoredPhone } from './twoFactor'

/** Payment settings and contact data. */
export interface Settings {
  payment_type: PaymentType
  /** The settings for cash, checks and the custom payment option. */
  offline: { showsAddress: boolean; address: MailingAddress; customLink: string; customDetails: string }
  payment_issues: PaymentIssue[]
  stripe: StripeSettings
  /** Only the last digits of the account number are stored. */
  bankAccountEnd: string | null
  paypal: PayPalSettings
  payPalAccount: PayPalAccount
  wePay: WePayAccount
  /** Visits to payment providers. The return from each is accepted once. */
  openVisits: string[]
  registrants: Registrant[]
  /** For payments. Without it, the first partner's name counts. */
  legalName?: LegalName
  phone: StoredPhone
  travelNeeds: TravelNeeds
}

/** The default is the balance in the US, bank deposits elsewhere, and PayPal for couples with the classic page. */
function onlineType({ progress, countrycode, usesSite, since, payout }: Profile): string | null {
  if (progress !== 'settled') return null
  if (payout) return payout
  if (countrycode !== 'US' || since) return 'STRIPE'
  return usesSite ? 'BALANCE' : 'PAYPAL'
}

const noStripeAccount: StripeSettings = {
  account_id: null,
  created_at: null,
  name_verified: false,
  external_account: false,
  charges_enabled: false,
  action_required: false,
  in_review: false,
  payout_failed: false,
}

const noAddress = { line1: '', line2: '', city: '', regionid: '', regionname: '', zip: '' }
const noOfflineWay = { showsAddress: false, customLink: '', customDetails: '' }

const everyOfflineWay = (): Settings['offline'] => ({
  showsAddress: true,
  address: { ...noAddress, line1: '18 Harbour Street', city: 'Lisbon', zip: '1100-148', country: 'PT' },
  customLink: 'https://travel.example/vouchers',
  customDetails: 'Buy a voucher of any amount there, and send it to us by e-mail.',
})

/**
 * The app counts couples for whom PayPal is not available as ready for gifts, even before they have chosen a payment
 * option. So guests have to be able to give them cash.
 */
export function openForGifts(payment: PaymentType): PaymentType {
  const isReady = !canUsePayPal(payment.countrycode, payment.currencycode)
  return { ...payment, usecash: payment.usecash || isReady, no_cta_for_offline: isReady }
}

export function createSettings(profile: Profile, email: string): Settings {
  const { names, progress, countrycode, currencycode } = profile
  const isSettled = progress === 'settled'
  const online_payment_type = onlineType(profile)
  const hasStripe = online_payment_type === 'STRIPE'
  const hasPayPal = online_payment_type === 'PAYPAL'
  const hasEveryWay = profile.payout === 'WEPAY'
  return {
    payment_type: openForGifts({
      online_payment_type,
      pending_payment_type: null,
      countrycode,
      currencycode,
      usecash: isSettled,
      usecheck: hasEveryWay,
      useother: hasEveryWay,
      othertitle: hasEveryWay ? 'Travel Vouchers' : null,
      use_wv_gives: false,
      paypalconfirmed: hasPayPal,
      paypalverified: hasPayPal,
      no_cta_for_offline: false,
    }),
    offline: hasEveryWay
      ? everyOfflineWay()
      : { ...noOfflineWay, address: { ...noAddress, country: countrycode } },
    payment_issues: [],
    stripe: hasStripe
      ? {
          ...noStripeAccount,
          account_id: 'acct_1QhTzR4bXw8LkE2m',
          created_at: daysAgo(180),
          name_verified: true,
          external_account: true,
          charges_enabled: true,
        }
      : { ...noStripeAccount },
    bankAccountEnd: hasStripe ? '6819' : null,
    paypal: { merchant_id: null, email: null },
    payPalAccount: createPayPalAccount(hasPayPal, { email, name: names[0] }),
    wePay: createWePayAccount(hasEveryWay, { email, name: names[0] }),
    openVisits: [],
    // The sign-up does not ask for roles.
    registrants: names.map(([fname, lname]) => ({ fname, mname: null, lname, type: 'partner' })),
    phone: {
      phone_number: progress === 'new' ? null : countrycode === 'GB' ? '7400123456' : '8315550142',
      country_code: countrycode === 'GB' ? '44' : '1',
      can_receive_sms: progress !== 'new',
    },
    travelNeeds: {
      airfare: isSettled,
      hotels_resorts: isSettled,
      cruises: false,
      tours_excursions: isSettled,
      entertainment: false,
      restaurants: false,
      ground_transport: false,
    },
  }
}
