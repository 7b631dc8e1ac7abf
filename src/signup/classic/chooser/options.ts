/*
 * Decides which payment options a couple is offered and supplies the texts for each. Options whose
 * texts are the same for all couples are constants, while those that depend on the fee or the
 * country are built from the `PayoutTerms`. `payoutOptions` picks from both kinds and returns them
 * in a fixed order.
 */
import type { Component } from 'vue'
import IconGift from '~icons/lucide/gift'
import IconHandHeart from '~icons/lucide/hand-heart'
import IconLandmark from '~icons/lucide/landmark'
import IconWallet from '~icons/lucide/wallet'
import { bankAbroadFaq, bankAccountFaq, giftCardFaq, inPersonFaq, payPalFaq, type Question } from './faqs'
import type { PayoutTerms } from './payoutTerms'

export interface PayoutOption {
  /**
   * These keys are also the names of the choices in `usePayoutChoice`, so a new option needs a
   * handler of the same name there.
   */
  key: 'giftCard' | 'payPal' | 'bankAccount' | 'inPerson'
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

/**
 * An unknown fee is an empty string. The option then shows a general phrase, and the FAQ leaves
 * the amount out.
 */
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

/**
 * The key stays the same as in the US, so both lead to the same setup. The fee and questions must
 * follow the spread, or the US ones would replace them.
 */
const bankAbroad = ({ bankFee }: PayoutTerms): PayoutOption => ({
  ...bankAccount,
  fee: bankFee || 'The card company’s own',
  questions: bankAbroadFaq(bankFee),
})

const inPerson: PayoutOption = {
  key: 'inPerson',
  title: 'Gifts in person',
  icon: IconHandHeart,
  description: 'Online payments are not available for your country and currency.',
  fee: 'None',
  points: ['Guests choose a gift on your registry', 'They hand you the money themselves'],
  button: 'Continue',
  faqTitle: 'Gifts in Person FAQ',
  questions: inPersonFaq,
}

/** Couples outside the US or with another currency are paid by PayPal, unless the server excludes them. */
export function payoutOptions(terms: PayoutTerms): PayoutOption[] {
  // The first match decides: a couple abroad with both PayPal and bank deposits is offered PayPal
  // alone.
  if (terms.isUsUsd) return [giftCard, payPal(terms), bankAccount]
  if (terms.hasPayPal) return [payPal(terms)]
  return [terms.hasBankDeposits ? bankAbroad(terms) : inPerson]
}
