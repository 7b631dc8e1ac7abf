import { defineStore } from 'pinia'
import { computed } from 'vue'
import { PAYMENT_TYPE_PAYPAL_CP } from '@/shell/appConstants'
import { isSet } from '@/shell/guards/shape'
import { isIssue, type PaymentIssue } from '@/shell/records/payments'
import { useListResource } from '../requests/useListResource'
import { paymentIssueRules } from '../rules/paymentIssueRules'

type Type = string | null | undefined

export const usePaymentIssuesStore = defineStore('payment_issues', () => {
  const module = useListResource('payment_issues', isIssue)
  const issues = module.payment_issues

  function issuesForPaymentType(type: Type): PaymentIssue[] {
    const issueType = paymentIssueRules.paymentIssueTypeForPaymentType(type)
    return issues.value.filter((issue) => issue.payment_type === issueType)
  }
  const hasIssuesForPaymentType = (type: Type) => issuesForPaymentType(type).length > 0

  return {
    ...module,
    hasIssuesForPaymentType,
    hasIssuesForPayPalCP: computed(() => hasIssuesForPaymentType(PAYMENT_TYPE_PAYPAL_CP)),
    hasCurrentPaymentIssues: (type: Type) =>
      issuesForPaymentType(type).some(
        ({ affected_action, status }) => affected_action === 'PAYMENTS' && status === 'CURRENT',
      ),
    hasPendingIssues: computed(() => issues.value.some(({ data }) => data['pending.issues'] === true)),
    isPendingApproval: (type: Type) => issuesForPaymentType(type).some(({ data }) => isSet(data.in_review)),
    getActivePaymentIssue: (type: Type) =>
      paymentIssueRules.getActiveIssueTypeForPaymentType(type, issuesForPaymentType(type)),
    hasPayPalCPRevokedAuthIssue: computed(() =>
      issues.value.some(paymentIssueRules.isPayPalCPIssueWithNoPermissions),
    ),
  }
})
