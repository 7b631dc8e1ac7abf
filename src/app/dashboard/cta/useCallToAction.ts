import { computed } from 'vue'
import { PAYMENT_TYPE_STRIPE } from '@/shell/appConstants'
import { momentOf } from '@/shell/days'
import { useChecklist } from '../../store/checklist'
import { useItems } from '../../store/items'
import { usePaymentIssues } from '../../store/payment_issues'
import { usePaymentType } from '../../store/payment_type'
import { useRsvpSettings } from '../../store/rsvp_settings'
import { useStripeSettings } from '../../store/stripe_settings'
import { useUser } from '../../store/user'
import { useUserAttributes } from '../../store/user_attributes'
import { useEventDate } from '../eventDate'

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

/** Later than this before the event there is no time left to collect answers. */
const RSVP_LEAD_TIME = 30 * 24 * 60 * 60 * 1000

const paymentCTAComponents: Partial<Record<string, CallToActionName>> = { errant_fields: 'EnableWithdrawals' }

/** The first step, in the order of priority, that the couple still has to take. */
export function useCallToAction() {
  const attributes = useUserAttributes()
  const checklist = useChecklist()
  const items = useItems()
  const issues = usePaymentIssues()
  const payment = usePaymentType()
  const rsvp = useRsvpSettings()
  const stripe = useStripeSettings()
  const user = useUser()
  const eventDate = useEventDate()

  const needToShowSetUpRsvpCta = computed(
    () =>
      !attributes.hasAttribute('HAS_SEEN_SET_UP_RSVP_CTA') &&
      !rsvp.rsvpFormEnabled &&
      momentOf(eventDate.value) - Date.now() > RSVP_LEAD_TIME,
  )

  return computed<CallToActionName>(() => {
    const { paymentReady, onlinePaymentType, pendingPaymentType } = payment
    const isUnseen = (key: string) => !attributes.hasAttribute(key)

    if (!paymentReady && pendingPaymentType === null) return 'NoPayment'
    if (!user.hasHashTag) return 'NotPublished'
    if (checklist.isStripeInternational && stripe.needsAttention) return 'StripeInternationalNoPayment'
    if (!items.hasItems || !items.hasAddedItems) return 'AddItem'
    if (isUnseen('HAS_SEEN_HONEYMOON_HUB_CTA')) return 'HoneymoonHub'
    if (isUnseen('HAS_SEEN_DESIGN_SITE') && user.use_site) return 'DesignCallback'
    if (!user.emailVerified) return 'EmailNotVerified'
    if (pendingPaymentType === 'paypal_cp' || !paymentReady) return 'PendingPaymentType'
    if (onlinePaymentType === PAYMENT_TYPE_STRIPE && stripe.needsAttention) return 'UnhandledIssue'

    const issue = issues.getActivePaymentIssue(onlinePaymentType)
    if (issue && !issues.hasPendingIssues) return paymentCTAComponents[issue] ?? 'UnhandledIssue'

    if (!checklist.haveImage) return 'AddPhoto'
    if (needToShowSetUpRsvpCta.value) return 'SetUpRsvp'
    if (isUnseen('HAS_SEEN_DOWNLOAD_QR_CTA')) return 'DownloadYourQrCode'
    return checklist.needToShowTwox ? 'PublishedTwox' : 'Published'
  })
}
