import type { Component } from 'vue'
import IconGift from '~icons/lucide/gift'
import IconLandmark from '~icons/lucide/landmark'
import IconWallet from '~icons/lucide/wallet'
import { bankAccountFaq, giftCardFaq, payPalFaq, type Question } from './faqs'
import type { PayoutTerms } from './payoutTerms'

export interface PayoutOption {
  key: 'giftCard' | 'payPal' | 'bankAccount'
  title: string
  icon: Component
  description: string
  fee: string
  points: string[]
  button: string
  faqTitle: string
  questions: Question[]
}

const giftCard: PayoutOption = {
  key: 'giftCard',
  title: 'Wishvale Gift Card',
  icon: IconGift,
  description: 'Collect your gifts in a balance and spend it with nearly 200 brands.',
  fee: 'None',
  points: ['Yours at once', 'Travel, dining, home and more', 'Cannot be turned into cash'],
  button: 'Choose Gift Card',
  faqTitle: 'Wishvale Gift Card FAQ',
  questions: giftCardFaq,
}

const bankAccount: PayoutOption = {
  key: 'bankAccount',
  title: 'Bank account',
  icon: IconLandmark,
  description: 'Every gift is deposited into your bank account.',
  fee: '3.5% + $0.59',
  points: ['There in 2 to 5 business days', 'Guests pay by credit or debit card'],
  button: 'Choose Bank Account',
  faqTitle: 'Bank Account FAQ',
  questions: bankAccountFaq,
}

const payPal = ({ payPalFee, isUsUsd }: PayoutTerms): PayoutOption => ({
  key: 'payPal',
  title: 'PayPal',
  icon: IconWallet,
  description: 'Every gift goes straight into your PayPal account.',
  fee: payPalFee || 'PayPal’s own',
  points: ['Yours at once', 'Guests pay by PayPal, credit or debit card'],
  button: 'Choose PayPal',
  faqTitle: isUsUsd ? 'Paypal Account FAQ' : 'PayPal Business Account FAQ',
  questions: payPalFaq(payPalFee),
})

/** Couples outside the US, or with another currency, are paid by PayPal. */
export const payoutOptions = (terms: PayoutTerms): PayoutOption[] =>
  terms.isUsUsd ? [giftCard, payPal(terms), bankAccount] : [payPal(terms)]
