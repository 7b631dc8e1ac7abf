import { computed, onScopeDispose } from 'vue'
import { CalledOffError } from '@/shell/forms/useSaving'
import { useAction } from '@/shell/guards/useAction'
import { needsCode, useConfirmation } from '../../common/confirmation/useConfirmation'
import { useLateNews } from '../../common/lateNews/lateNews'
import type { PayoutOrder } from '../../rules/payoutOrders'
import { usePayoutsStore, type PayoutEnd } from '../../store/payouts'
import { lateText, PAYOUT_NEWS } from './payoutTexts'

interface Options {
  /** "if-refused" asks for the code only if the server requires it. */
  ask?: 'if-due' | 'if-refused'
  /** The screen has no view for "paid", so the note shows it. */
  keepsNote?: boolean
}

/**
 * Every withdrawal goes through this function:
 *
 *     const end = await pay(payoutOrders.tip(brand, amount))
 *     if (end?.kind === 'paid') …
 *
 * It returns `undefined` if no code was entered, or if the note at the top of the `PayoutPage` says what happened.
 *
 * If the response gets lost, the note says that the outcome is being checked. It returns once the payout is found, and
 * leaves it to the note to say that there is none. If the screen was closed, the note shows any result, and on screens
 * without the note a message.
 */
export function usePayout() {
  const payouts = usePayoutsStore()
  const tellLate = useLateNews()
  const { withCode, isAsking } = useConfirmation()
  const visit = new AbortController()
  onScopeDispose(() => visit.abort())

  const { run: pay, busy } = useAction(async (order: PayoutOrder, { ask, keepsNote }: Options = {}) => {
    let end: PayoutEnd | undefined

    async function sendOnce(): Promise<void> {
      end = await payouts.send(order, visit.signal)
      if (end?.kind === 'refused' && needsCode(end.error)) throw end.error
    }

    let isCalledOff = false
    await withCode(sendOnce, { ask }).catch(
      (error: unknown) => (isCalledOff = error instanceof CalledOffError),
    )
    const { kind = 'refused', error } = end ?? {}
    // If the history has told that there is no payout, there is no error, and the note says so.
    const isNoted = kind === 'unknown' || (kind === 'refused' && !error)
    if (visit.signal.aborted) {
      const isGood = kind === 'paid' || kind === 'processing'
      const text = `${order.summary}: ${lateText(kind)}`
      if (payouts.noteViews === 0) tellLate({ topic: PAYOUT_NEWS, text, isGood })
    } else if (!isNoted && !(kind === 'paid' && keepsNote)) payouts.closeNote(order.body.send_key)
    return isCalledOff || isNoted ? undefined : end
  })

  return {
    pay,
    /** From the confirmation to the result, including the code dialog. */
    isBusy: busy,
    /** The request is running, or its status is being polled. */
    isSending: computed(() => busy.value && !isAsking.value && !payouts.isChecking),
  }
}
