import { computed } from 'vue'
import { PAYMENT_TYPE_PAYPAL_CP, PAYMENT_TYPE_STRIPE } from '@/shell/appConstants'
import { usePaymentTypeStore } from '../../../store/payment_type'
import { useStripeSettingsStore } from '../../../store/stripe_settings'
import { PAYOUT_FAILED } from '../bankDeposits'

export const ACTION_REQUIRED = 'Action Required:'
export const PENDING_APPROVAL =
  'Your account is pending approval. This could take up to 24 hours. Refresh this page for updates.'

export interface Selection {
  selectedPaymentType: string | null
  /** The selected type is the current one. */
  paymentTypeActive: boolean
  isInternational: boolean
}

interface Notice {
  title?: string
  bold?: string
  text?: string
}

const notices = {
  onHoldAbroad: {
    bold: 'Your account is not able to receive gifts while it is pending approval. Please check back in one business day or contact us.',
  },
  stoppedAbroad: {
    bold: 'URGENT!',
    text: 'Your wishvale is not able to receive gifts. Please update your My Bank Account settings now.',
  },
  incomplete: {
    text: 'Please complete your bank account settings to receive deposits and continue accepting payments. Powered by Stripe.',
  },
  payoutFailed: { text: PAYOUT_FAILED },
  pending: { title: 'Approval Pending', text: PENDING_APPROVAL },
  notLinked: {
    text: 'Please link your PayPal Account to receive the funds to your PayPal Account and begin accepting payments.',
  },
} satisfies Record<string, Notice>

/** The pending step of the selected type's account, apart from reported issues. */
export function useAccountNotice(selection: Selection) {
  const payment = usePaymentTypeStore()
  const stripe = useStripeSettingsStore()

  function ofBankDeposits(): Notice | undefined {
    const { isInternational } = selection
    if (stripe.standing === 'payoutFailed') return notices.payoutFailed
    if (stripe.standing === 'incomplete') return isInternational ? notices.stoppedAbroad : notices.incomplete
    if (stripe.standing === 'inReview') return isInternational ? notices.onHoldAbroad : notices.pending
  }

  return computed((): Notice | undefined => {
    const { selectedPaymentType: type, paymentTypeActive } = selection
    if (type === PAYMENT_TYPE_STRIPE && paymentTypeActive) return ofBankDeposits()
    return type === PAYMENT_TYPE_PAYPAL_CP && payment.isPayPalPending ? notices.notLinked : undefined
  })
}
