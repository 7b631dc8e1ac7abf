import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import type { PaymentIssue } from '@/shell/records/payments'
import { usePaymentIssuesStore } from './payment_issues'

const issue = (payment_type: string, data: PaymentIssue['data'], rest = {}): PaymentIssue => ({
  payment_type,
  status: 'CURRENT',
  affected_action: 'PAYMENTS',
  data,
  ...rest,
})

it.each<[string, PaymentIssue[], string, object]>([
  ['none', [], 'STRIPE', { has: false, current: false, active: undefined }],
  [
    'another type',
    [issue('stripe', { errant_fields: true })],
    'PAYPAL_CP',
    { has: false, active: undefined },
  ],
  [
    'a named one',
    [issue('stripe', { errant_fields: true })],
    'STRIPE',
    { current: true, active: 'errant_fields' },
  ],
  [
    'a review before all',
    [issue('stripe', { reset_kyc: 1 }), issue('stripe', { in_review: 1 })],
    'STRIPE',
    { approval: true, active: 'in_review' },
  ],
  [
    'one that blocks withdrawals',
    [issue('stripe', {}, { affected_action: 'PAYOUTS' })],
    'STRIPE',
    { has: true, current: false },
  ],
  ['pending as a text', [issue('stripe', { 'pending.issues': 'true' })], 'STRIPE', { pending: false }],
  [
    'pending of any type',
    [issue('paypal', { 'pending.issues': true })],
    'STRIPE',
    { pending: true, has: false },
  ],
  [
    'a PayPal one without a name',
    [issue('paypal_cp', {})],
    'PAYPAL_CP',
    { active: 'login_to_paypal', revoked: false },
  ],
  [
    'a withdrawn permission',
    [issue('paypal_cp', { permissions_revoked: true })],
    'PAYPAL_CP',
    { revoked: true },
  ],
])('tells %s', (_, issues, type, expected) => {
  const module = usePaymentIssuesStore()
  module.payment_issues = issues
  expect({
    has: module.hasIssuesForPaymentType(type),
    current: module.hasCurrentPaymentIssues(type),
    pending: module.hasPendingIssues,
    approval: module.isPendingApproval(type),
    active: module.getActivePaymentIssue(type),
    revoked: module.hasPayPalCPRevokedAuthIssue,
  }).toMatchObject(expected)
})

it('shows a new issue from the server', async () => {
  const { service } = signIn()
  const body = JSON.stringify({ type: 'PAYPAL_CP', fact: 'permissions_revoked' })
  await service.fetch(new Request('http://localhost/local-service/payment-issue', { method: 'POST', body }))
  const issues = usePaymentIssuesStore()
  await issues.load()
  expect(issues).toMatchObject({ hasIssuesForPayPalCP: true, hasPayPalCPRevokedAuthIssue: true })
  expect(issues.getActivePaymentIssue('PAYPAL_CP')).toBe('login_to_paypal')
})
