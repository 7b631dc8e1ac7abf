import { computed, onScopeDispose } from 'vue'
import { CalledOffError } from '@/shell/forms/useSaving'
import { useAction } from '@/shell/guards/useAction'
import { needsCode, useConfirmation } from '../../common/confirmation/useConfirmation'
import { useLateNews } from '../../common/lateNews/lateNews'
import type { PayoutOrder } from '../../rules/payoutOrders'
import { usePayoutsStore, type PayoutEnd } from '../../store/payouts'
import { lateText, PAYOUT_NEWS } from './payoutTexts'

interface Options {
  /** "if-refused" where the code is asked for only when the service demands it. */
  ask?: 'if-due' | 'if-refused'
  /** The screen has no view for "paid", so the note above it says so. */
  keepsNote?: boolean
}

/**
 * The one way in which a screen takes money out:
 *
 *     const end = await pay(payoutOrders.tip(brand, amount))
 *     if (end?.kind === 'paid') …
 *
 * There is no end when the code was not given, a payout is running already, or the screen was left. A payout that
 * ends behind the couple's back is told over the screen that it is on by then. That one, and one that ends in the
 * unknown, stay in the note at the top of every `PayoutPage`.
 */
export function usePayout() {
  const payouts = usePayoutsStore()
  const tellLate = useLateNews()
  const { withCode, isAsking } = useConfirmation()
  const visit = new AbortController()
  onScopeDispose(() => visit.abort())

  const { run: pay, busy } = useAction(async (order: PayoutOrder, { ask, keepsNote }: Options = {}) => {
    if (payouts.isRunning) return undefined
    let end: PayoutEnd | undefined

    async function send(): Promise<void> {
      end = await payouts.send(order, { signal: visit.signal, keepsNote })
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
    /** From the couple's confirmation to the end, the code dialog included. */
    isBusy: busy,
    /** The request is on its way, or its status is being looked at. */
    isSending: computed(() => busy.value && !isAsking.value),
  }
}
