import { PAYMENT_TYPE_PAYPAL_CP } from '@/shell/appConstants'
import { isSet } from '@/shell/guards/shape'
import type { IssueFact, PaymentIssue } from '@/shell/records/payments'

/** Ordered by urgency. */
const activeIssues = [
  'in_review',
  'additional_documents_required',
  'errant_fields',
  'reset_kyc',
] satisfies IssueFact[]

export type ActiveIssue = (typeof activeIssues)[number] | 'login_to_paypal'

export const paymentIssueRules = {
  /** The key of a payment type in its issues. */
  paymentIssueTypeForPaymentType: (type: string | null | undefined) => type?.toLowerCase() ?? '',

  /** The most urgent issue of a payment type, which is shown to the couple. */
  getActiveIssueTypeForPaymentType(
    type: string | null | undefined,
    issues: PaymentIssue[],
  ): ActiveIssue | undefined {
    const named = activeIssues.find((name) => issues.some((issue) => isSet(issue.data[name])))
    // Other problems of a PayPal account can only be solved at PayPal.
    return named ?? (issues.length > 0 && type === PAYMENT_TYPE_PAYPAL_CP ? 'login_to_paypal' : undefined)
  },

  /** The couple has revoked the permission at PayPal. */
  isPayPalCPIssueWithNoPermissions: (issue: PaymentIssue) =>
    issue.payment_type === paymentIssueRules.paymentIssueTypeForPaymentType(PAYMENT_TYPE_PAYPAL_CP) &&
    isSet(issue.data.permissions_revoked),
}
