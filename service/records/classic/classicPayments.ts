import type { ClassicCurrency, ClassicPayments, ClassicPayPal } from '@/shell/records/classicPayments'
import type { Couple } from '../couple'
import { countryOf, currencyOf, firstNames } from '../facts'
import { currencies } from '../money/money'

function payPal(couple: Couple): ClassicPayPal {
  const { settings, account } = couple
  const { online_payment_type, paypalconfirmed, paypalverified } = settings.payment_type
  const used = online_payment_type === 'PAYPAL'
  const isWorking = used && paypalconfirmed && paypalverified
  const [registrant] = settings.registrants
  return {
    used,
    allowed: 1,
    onboardingurl: '',
    step: isWorking ? 'success' : used ? 'verify-email' : 'onboarding',
    email: used ? (settings.paypal.email ?? account.email) : '',
    status: isWorking ? 'accepting payments' : 'off',
    statustext: isWorking ? 'Accepting payments' : 'Off',
    firstName: firstNames(couple)[0] ?? '',
    lastName: registrant?.lname ?? '',
    confirmed: paypalconfirmed,
    verified: paypalverified,
  }
}

/** The couple's payment settings as the classic pages know them. */
export function classicPayments(couple: Couple): ClassicPayments {
  const { payment_type, offline } = couple.settings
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
    paypal: payPal(couple),
    wepay: { used: 0, valid: 0, email: '', user_name: '' },
  }
}

export function classicCurrency(couple: Couple): ClassicCurrency {
  const { code, symbol, name } = currencyOf(couple)
  const known = currencies.find((currency) => currency.code === code)
  return {
    code,
    symbol,
    symbolent: [...symbol].map((sign) => `&#${sign.codePointAt(0)};`).join(''),
    name,
    allow_credit_card: Boolean(known?.stripe_percent_fee || known?.ppcp_percent_fee),
  }
}
