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
 * It returns `undefined` if no code was entered, if another payout is running, or if the screen was closed. The result
 * of a payout whose screen was closed is shown on the current screen. It also stays in a note at the top of every
 * `PayoutPage`, as does a payout with an unknown outcome.
 */
export function usePayout() {
  const payouts = usePayoutsStore()
  const tellLate = useLateNews()
  const { withCode, isAsking } = useConfirmation()
  const openedAt = Date.now()
  const visit = new AbortController()
  onScopeDispose(() => visit.abort())

  const { run: pay, busy } = useAction(async (order: PayoutOrder, { ask, keepsNote }: Options = {}) => {
    if (payouts.isRunning) return undefined
    let end: PayoutEnd | undefined

    async function send(): Promise<void> {
      end = await payouts.send(order, { openedAt, signal: visit.signal, keepsNote })
      if (end?.kind === 'refused' && needsCode(end.error)) throw end.error
    }

    let isCalledOff = false
    await withCode(send, { ask }).catch((error: unknown) => (isCalledOff = error instanceof CalledOffError))
    if (end && payouts.noteViews === 0) {
      const text = `${order.summary}: ${lateText(end)}`
      tellLate({ topic: PAYOUT_NEWS, text, isGood: ['paid', 'processing'].includes(end.kind) })
    }
    return isCalledOff ? undefined : end
  })

  return {
    pay,
    /** From the confirmation to the result, including the code dialog. */
    isBusy: busy,
    /** The request is running, or its status is being polled. */
    isSending: computed(() => busy.value && !isAsking.value),
  }
}
