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
 * It returns `undefined` if no code was entered, or if a note at the top of the `PayoutPage` says why nothing was sent.
 *
 * If the response gets lost, it returns once the outcome is known, within two minutes. A note says so meanwhile. If the
 * screen was closed, the note shows the result, and on screens without notes a message.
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
    const { kind = 'refused' } = end ?? {}
    if (!visit.signal.aborted) {
      if (kind !== 'paid' || !keepsNote) payouts.closeNote(order.body.send_key)
    } else if (payouts.noteViews === 0) {
      const isGood = kind === 'paid' || kind === 'processing'
      tellLate({ topic: PAYOUT_NEWS, text: `${order.summary}: ${lateText(kind)}`, isGood })
    }
    return isCalledOff ? undefined : end
  })

  return {
    pay,
    /** From the confirmation to the result, including the code dialog. */
    isBusy: busy,
    /** The request is running, or its status is being polled. */
    isSending: computed(() => busy.value && !isAsking.value && !payouts.isChecking),
  }
}
