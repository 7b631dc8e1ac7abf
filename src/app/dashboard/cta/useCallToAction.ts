/*
 * Chooses the one call to action the dashboard shows, from the state of the payment, user, items,
 * checklist and RSVP stores. A computed value runs through the checks from top to bottom and
 * returns at the first match, so the order of the checks is the order of priority. Because it
 * reads the stores reactively, the result moves on by itself as soon as a step is done. When no
 * step is open, one of the two published variants remains.
 */
import { computed } from 'vue'
import { PAYMENT_TYPE_STRIPE } from '@/shell/appConstants'
import { momentOf } from '@/shell/days'
import { now } from '@/shell/now'
import { useChecklistStore } from '../../store/checklist'
import { useItemsStore } from '../../store/items'
import { usePaymentIssuesStore } from '../../store/payment_issues'
import { usePaymentTypeStore } from '../../store/payment_type'
import { useRsvpSettingsStore } from '../../store/rsvp_settings'
import { useStripeSettingsStore } from '../../store/stripe_settings'
import { useUserStore } from '../../store/user'
import { useUserAttributesStore } from '../../store/user_attributes'
import { useCouple } from '../../common/useCouple'

export type CallToActionName =
  | 'NoPayment'
  | 'NotPublished'
  | 'StripeInternationalNoPayment'
  | 'AddItem'
  | 'HoneymoonHub'
  | 'DesignCallback'
  | 'EmailNotVerified'
  | 'PendingPaymentType'
  | 'UnhandledIssue'
  | 'EnableWithdrawals'
  | 'AddPhoto'
  | 'SetUpRsvp'
  | 'DownloadYourQrCode'
  | 'PublishedTwox'
  | 'Published'

/** The RSVP form is only suggested if at least this much time is left to collect responses. */
const RSVP_LEAD_TIME = 30 * 24 * 60 * 60 * 1000

/**
 * An issue without an entry here is shown as 'UnhandledIssue'.
 */
const paymentCTAComponents: Partial<Record<string, CallToActionName>> = { errant_fields: 'EnableWithdrawals' }

/** The open step with the highest priority. */
export function useCallToAction() {
  const attributes = useUserAttributesStore()
  const checklist = useChecklistStore()
  const items = useItemsStore()
  const issues = usePaymentIssuesStore()
  const payment = usePaymentTypeStore()
  const rsvp = useRsvpSettingsStore()
  const stripe = useStripeSettingsStore()
  const user = useUserStore()
  const couple = useCouple()

  const needToShowSetUpRsvpCta = computed(
    () =>
      !attributes.hasAttribute('HAS_SEEN_SET_UP_RSVP_CTA') &&
      !rsvp.rsvp_form_enabled &&
      momentOf(couple.date) - now.value > RSVP_LEAD_TIME,
  )

  return computed<CallToActionName>(() => {
    // Destructured inside the getter, so the values are read afresh on each run; taken once
    // outside it, they would stay as they were at the start.
    const {
      paymentReady,
      online_payment_type: onlinePaymentType,
      pending_payment_type: pendingPaymentType,
    } = payment
    const isUnseen = (key: string) => !attributes.hasAttribute(key)

    if (!paymentReady && !pendingPaymentType) return 'NoPayment'
    if (!user.hasHashTag) return 'NotPublished'
    if (checklist.isStripeInternational && stripe.needsAttention) return 'StripeInternationalNoPayment'
    if (!items.hasItems || !items.hasAddedItems) return 'AddItem'
    if (isUnseen('HAS_SEEN_HONEYMOON_HUB_CTA')) return 'HoneymoonHub'
    if (isUnseen('HAS_SEEN_DESIGN_SITE') && user.use_site) return 'DesignCallback'
    if (!user.emailVerified) return 'EmailNotVerified'
    // Without a ready payment type a pending one must exist here, since 'NoPayment' has already
    // covered the case of neither.
    if (payment.isPayPalPending || !paymentReady) return 'PendingPaymentType'
    if (onlinePaymentType === PAYMENT_TYPE_STRIPE && stripe.needsAttention) return 'UnhandledIssue'

    const issue = issues.getActivePaymentIssue(onlinePaymentType)
    // While issues are pending, even an active one is passed over and the later steps get their
    // turn.
    if (issue && !issues.hasPendingIssues) return paymentCTAComponents[issue] ?? 'UnhandledIssue'

    if (!checklist.haveImage) return 'AddPhoto'
    if (needToShowSetUpRsvpCta.value) return 'SetUpRsvp'
    if (isUnseen('HAS_SEEN_DOWNLOAD_QR_CTA')) return 'DownloadYourQrCode'
    return checklist.needToShowTwox ? 'PublishedTwox' : 'Published'
  })
}
