import { useIntervalFn } from '@vueuse/core'
import { ref } from 'vue'
import { loadCardPayment, verifyIdentity } from '@/platform/services/cardPayment'
import { isAndroid } from '@/platform/device'
import { showAlert } from '@/platform/dialogs'
import { FRAUD_STATUS_FRAUD, FRAUD_STATUS_SUSPICIOUS } from '@/shell/appConstants'
import { isSurelyRefused, replyOf } from '@/shell/failures'
import { CalledOffError } from '@/shell/forms/useSaving'
import { isText, oneOf, shape } from '@/shell/guards/shape'
import { useHasLeft } from '@/shell/guards/useAction'
import { checkAndRequestCameraPermission } from '@/shell/native/cameraPermission'
import type { LegalName } from '@/shell/records/payments'
import { WV } from '@/shell/session/wv'
import { useConfirmation } from '../../common/confirmation/useConfirmation'
import { useUserStore } from '../../store/user'

const POLL_EVERY = 10_000
/** For five minutes. A timeout could end the wait of a phone that has slept before it asks for the result. */
const MOST_POLLS = 30

export interface Failure {
  isInReview?: boolean
  /** The server's message, as markup. */
  message?: string
}

const isBlocked = shape<{ message: string; error: string }>({
  message: oneOf('Verification blocked'),
  error: isText,
})

/**
 * Verifies the couple's identity: sends the legal name, opens the identity check, and waits for the result. A
 * rejection is final for this visit.
 */
export function useVerification(onVerified: () => void) {
  const user = useUserStore()
  const { withCode, isAsking } = useConfirmation()
  const hasLeft = useHasLeft()
  const failure = ref<Failure>()
  const poll = useIntervalFn(checkUserVerified, POLL_EVERY, { immediate: false })
  let polls = 0

  function end(failed?: Failure): void {
    if (hasLeft()) return
    poll.pause()
    failure.value = failed
    if (!failed) onVerified()
  }

  async function checkUserVerified(): Promise<void> {
    const isLast = ++polls >= MOST_POLLS
    await Promise.allSettled([user.load()])
    if (!poll.isActive.value) return
    if (user.identityVerified) end()
    else if (isLast) end({})
  }

  async function requireCamera(): Promise<void> {
    if (!WV.isApp || !isAndroid()) return
    const isAllowed = await checkAndRequestCameraPermission().then(
      () => true,
      () => false,
    )
    if (!isAllowed && !hasLeft()) {
      void showAlert('Please allow camera access to continue to identity verification', {
        title: 'Unable to continue to identify verification',
      })
    }
    if (!isAllowed || hasLeft()) throw new CalledOffError()
  }

  function judge(): void {
    const isInReview =
      user.fraud_status === FRAUD_STATUS_SUSPICIOUS || user.fraud_status === FRAUD_STATUS_FRAUD
    end(user.identityVerified ? undefined : { isInReview })
  }

  async function runCheck(secret: string): Promise<void> {
    await loadCardPayment()
    if (hasLeft()) return
    const outcome = await verifyIdentity(WV.stripe_api_key ?? '', secret)
    // A cancelled check can be started again.
    if (outcome === 'cancelled' || hasLeft()) throw new CalledOffError()
    if (outcome === 'failed') return end({})
    poll.resume()
  }

  async function verify(name: LegalName): Promise<void> {
    try {
      const secret = await withCode(() => requireCamera().then(() => user.startVerification(name)))
      if (secret === undefined) judge()
      else await runCheck(secret)
    } catch (error) {
      const reply = replyOf(error)
      // Only a rejection is a result. Other errors are shown in the form, which stays open.
      if (!isBlocked(reply) && !isSurelyRefused(error)) throw error
      end({ message: isBlocked(reply) ? reply.error : undefined })
    }
  }

  void loadCardPayment()

  return { verify, failure, isAsking, isPolling: poll.isActive }
}
