import { useStripeSettingsStore } from '../../store/stripe_settings'
import type { PaymentStatus } from './StatusBadge.vue'

export const PAYOUT_FAILED = 'Your withdrawal failed. Please re-enter your bank details.'

/** The badge of bank deposits. Outside the US, no gifts are accepted until the account is complete. */
export function bankDepositStatus(isInternational: boolean): PaymentStatus | undefined {
  const attention = isInternational ? 'Payments Disabled' : 'Needs Attention'
  const statuses = {
    payoutFailed: attention,
    incomplete: attention,
    inReview: 'Approval Pending',
    working: 'Accepting Payments',
    off: undefined,
  } as const
  return statuses[useStripeSettingsStore().standing]
}
