/*
 * Chooses the badge of a payment type from three stores. For the type in force, bank deposits go
 * by the standing of their account and other types by their issues. The stores are read on each
 * call, so the badge follows later loads.
 */
import {
  FRAUD_STATUS_REVIEW_REQUIRED,
  PAYMENT_TYPE_PAYPAL_CP,
  PAYMENT_TYPE_STRIPE,
} from '@/shell/appConstants'
import { usePaymentIssuesStore } from '../../../store/payment_issues'
import { usePaymentTypeStore } from '../../../store/payment_type'
import { useUserStore } from '../../../store/user'
import { bankDepositStatus } from '../bankDeposits'
import type { PaymentStatus } from '../StatusBadge.vue'

/** Returns the badge of a payment type. Only the current type has one, and PayPal while no account is linked. */
export function usePaymentStatus() {
  const payment = usePaymentTypeStore()
  const issues = usePaymentIssuesStore()
  const user = useUserStore()

  function byIssues(type: string): PaymentStatus {
    const awaitsApproval =
      issues.hasPendingIssues ||
      issues.isPendingApproval(type) ||
      user.fraud_status === FRAUD_STATUS_REVIEW_REQUIRED
    // The order decides: a current issue outweighs a pending approval, which outweighs other
    // issues.
    if (issues.hasCurrentPaymentIssues(type)) return 'Payments Disabled'
    if (awaitsApproval) return 'Approval Pending'
    return issues.hasIssuesForPaymentType(type) || !payment.paymentReady
      ? 'Needs Attention'
      : 'Accepting Payments'
  }

  return (type: string, isInternational: boolean): PaymentStatus | undefined => {
    const inForce = payment.online_payment_type
    if (type === inForce)
      return type === PAYMENT_TYPE_STRIPE ? bankDepositStatus(isInternational) : byIssues(type)
    // An empty type is enough to await the link, whereas null also needs `isPayPalPending`.
    const awaitsLink =
      type === PAYMENT_TYPE_PAYPAL_CP && !inForce && (inForce === '' || payment.isPayPalPending)
    return awaitsLink ? 'Needs Attention' : undefined
  }
}
