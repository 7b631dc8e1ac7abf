import { PAYMENT_TYPE_PAYPAL_CP } from '@/shell/appConstants'
import type { IssueFact, PaymentIssue } from '@/shell/records/payments'

/** The most pressing first. */
const activeIssues = [
  'in_review',
  'additional_documents_required',
  'errant_fields',
  'reset_kyc',
] satisfies IssueFact[]

export type ActiveIssue = (typeof activeIssues)[number] | 'login_to_paypal'

export const paymentIssueRules = {
  /** The key under which issues name a payment type. */
  paymentIssueTypeForPaymentType: (type: string | null | undefined) => type?.toLowerCase() ?? '',

  /** Of the issues of a payment type, the one that the couple is told about. */
  getActiveIssueTypeForPaymentType(
    type: string | null | undefined,
    issues: PaymentIssue[],
  ): ActiveIssue | undefined {
    const named = activeIssues.find((name) => issues.some((issue) => issue.data[name]))
    // Whatever else troubles a PayPal account can only be settled at PayPal.
    return named ?? (issues.length > 0 && type === PAYMENT_TYPE_PAYPAL_CP ? 'login_to_paypal' : undefined)
  },

  /** PayPal reports that the couple has withdrawn the permission to pay into its account. */
  isPayPalCPIssueWithNoPermissions: (issue: PaymentIssue) =>
    issue.payment_type === paymentIssueRules.paymentIssueTypeForPaymentType(PAYMENT_TYPE_PAYPAL_CP) &&
    Boolean(issue.data.permissions_revoked),
}
