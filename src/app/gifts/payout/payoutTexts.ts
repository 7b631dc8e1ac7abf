import { isOwnMessage, reasonOf, replyOf } from '@/shell/failures'
import { isRecord, isText } from '@/shell/guards/shape'
import { needsCode } from '../../common/confirmation/useConfirmation'
import { meansInProgress } from '../../store/shared/payoutOffers'
import { SURELY_OVER, type PayoutEnd } from '../../store/payouts'

export const ON_ITS_WAY = 'Your request is still on its way. Please wait a moment.'
export const UNCONFIRMED =
  'We could not confirm your request. Please check Redemption History before you try again.'
const PROCESSING = 'Your order is being processed. See Redemption History to retrieve your gift card.'
export const FAILED = 'Your redemption failed. The funds are back in your wallet.'
const SUBMITTED = 'Your request was submitted.'
const NOT_CARRIED_OUT = 'Your request was not carried out. You can try again.'
const APOLOGY =
  "We're sorry. It looks like there was an error. Please try again. If the error is still occurring then, contact customer support."
export const CODE_READY = "Congratulations! You're one step away from your new gift card."
export const NO_FUNDS = "We're Sorry! You don't have enough funds to redeem with this brand."
export const NO_FUNDS_TO_TIP = "We're Sorry! You don't have enough funds to tip."
export const NO_FITTING_AMOUNT =
  'You can redeem your whole balance, or an amount that leaves at least $10.00. No gift card of this brand fits your balance right now.'
export const REQUEST_IN_PROGRESS = "We're Sorry! You already have a PayPal or Venmo request in progress."
export const LIMIT_REACHED =
  "You've reached the limit for this payout method. Please contact us for assistance."

/** The messages for failed payouts. Only a rejected payout may be tried again. */
export function troubleText({ kind, error }: Omit<PayoutEnd, 'id'>, whenRefused = APOLOGY): string {
  if (kind === 'refused') return isOwnMessage(error) ? error.message : whenRefused
  if (kind === 'failed') return FAILED
  return kind === 'processing' ? PROCESSING : UNCONFIRMED
}

export const PAYOUT_NEWS = 'payout'

/** The messages for a payout whose screen was closed. */
export const lateText = (kind: PayoutEnd['kind']): string =>
  kind === 'paid' ? SUBMITTED : troubleText({ kind }, NOT_CARRIED_OUT)

/** Names the next full minute. The last look at the history can take some seconds. */
export function checkingText(sentAt: number): string {
  const end = new Date(Math.ceil((sentAt + SURELY_OVER + 10_000) / 60_000) * 60_000)
  const time = end.toLocaleTimeString('en-US', { timeStyle: 'short' })
  return `We could not confirm your request yet. We are checking whether it was made, and will tell you by ${time} at the latest. You can make another request then.`
}

/** The server's error message, if it is meant for the couple. */
export function refusalText(refusal: unknown): string {
  if (meansInProgress(refusal)) return REQUEST_IN_PROGRESS
  const reply = replyOf(refusal)
  const { error } = isRecord(reply) ? reply : {}
  const words = isRecord(error) && isText(error.title) ? error.title : reasonOf(refusal)
  return (!needsCode(refusal) && words) || APOLOGY
}
