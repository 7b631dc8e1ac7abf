import type { ClassicUserData } from '@/shell/records/classic'
import type { ClassicPayments, ClassicPayPal } from '@/shell/records/classicPayments'
import type { Couple } from '../couple'
import { countryOf, currencyOf } from '../facts'
import { currencies } from '../money/money'

function payPal({ settings }: Couple, origin: string): ClassicPayPal {
  const { payment_type, payPalAccount } = settings
  const { paypalconfirmed, paypalverified } = payment_type
  const { step, email, firstName, lastName } = payPalAccount
  const used = payment_type.online_payment_type === 'PAYPAL'
  const isWorking = used && paypalconfirmed && paypalverified
  return {
    used,
    allowed: 1,
    onboardingurl: `${origin}/local-service/paypal-partner`,
    step,
    email,
    status: isWorking ? 'accepting payments' : 'off',
    statustext: isWorking ? 'Accepting payments' : 'Off',
    firstName,
    lastName,
    confirmed: paypalconfirmed,
    verified: paypalverified,
  }
}

/** The payment settings, in the format of the classic pages. */
export function classicPayments(couple: Couple, origin: string): ClassicPayments {
  const { payment_type, offline, wePay } = couple.settings
  const { online_payment_type, usecash, usecheck, useother, othertitle } = payment_type
  const hasWallet = online_payment_type === 'BALANCE'
  return {
    currencycode: currencyOf(couple).code,
    countrycode: countryOf(couple),
    online_payment_type: online_payment_type ?? '',
    cash: { used: usecash },
    check: { used: usecheck, showaddress: Number(offline.showsAddress), address: { ...offline.address } },
    custom: {
      used: useother,
      details: { title: othertitle ?? '', link: offline.customLink, details: offline.customDetails },
    },
    balance: { used: hasWallet, statustext: hasWallet ? 'On' : 'Off' },
    paypal: payPal(couple, origin),
    wepay: { used: Number(online_payment_type === 'WEPAY'), ...wePay },
  }
}

export const ITEM_PRICES = { minimum_amount: 1, maximum_amount: 10_000 }

export function classicCurrency(couple: Couple): ClassicUserData['currency'] {
  const { code, symbol, name } = currencyOf(couple)
  const known = currencies.find((currency) => currency.code === code)
  return {
    code,
    symbol,
    symbolent: [...symbol].map((sign) => `&#${sign.codePointAt(0)};`).join(''),
    name,
    allow_credit_card: Boolean(known?.stripe_percent_fee || known?.ppcp_percent_fee),
    ...ITEM_PRICES,
  }
}
