import { computed, onScopeDispose } from 'vue'
import { CalledOffError } from '@/shell/forms/useSaving'
import { useAction } from '@/shell/guards/useAction'
import { needsCode, useConfirmation } from '../../common/confirmation/useConfirmation'
import { lateNews, useLateNews } from '../../common/lateNews/lateNews'
import type { PayoutOrder } from '../../rules/payoutOrders'
import { usePayoutsStore, type PayoutEnd } from '../../store/payouts'
import { lateText, PAYOUT_NEWS } from './payoutTexts'

type KnownEnd = Exclude<PayoutEnd, { kind: 'unknown' }>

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
 * As long as the outcome is unknown, a note says so, and the couple may press the button again: that cannot pay twice.
 * `pay` returns once the history tells that the money was paid. For any other end the note is enough, as it is if the
 * screen was closed. On screens without the notes, the result is shown in another way.
 */
export function usePayout() {
  const payouts = usePayoutsStore()
  const tellLate = useLateNews()
  const { withCode, isAsking } = useConfirmation()
  const visit = new AbortController()
  let lastOrder: PayoutOrder | undefined
  onScopeDispose(() => visit.abort())

  /** For screens without the notes. Returns a function that removes the message. */
  function tellElsewhere({ summary }: PayoutOrder, kind: PayoutEnd['kind']): () => void {
    const isGood = ['paid', 'processing'].includes(kind)
    const news = { topic: PAYOUT_NEWS, text: `${summary}: ${lateText(kind)}`, isGood }
    if (payouts.noteViews === 0) tellLate(news)
    return () => lateNews.delete(news)
  }

  const { run: send, busy } = useAction(async (order: PayoutOrder, { ask, keepsNote }: Options) => {
    if (payouts.isRunning) return undefined
    let end: PayoutEnd | undefined

    async function sendOnce(): Promise<void> {
      lastOrder = order
      end = await payouts.send(order, { signal: visit.signal, keepsNote })
      if (end?.kind === 'refused' && needsCode(end.error)) throw end.error
    }

    let isCalledOff = false
    await withCode(sendOnce, { ask }).catch(
      (error: unknown) => (isCalledOff = error instanceof CalledOffError),
    )
    if (end?.kind === 'unknown') return end
    if (order === lastOrder) tellElsewhere(order, end?.kind ?? 'refused')
    return isCalledOff ? undefined : end
  })

  async function whenKnown(order: PayoutOrder, keepsNote?: boolean): Promise<KnownEnd | undefined> {
    const removeDoubt = tellElsewhere(order, 'unknown')
    const note = await payouts.whenSettled(order)
    if (!note || note.kind === 'sending' || order !== lastOrder) return undefined
    removeDoubt()
    if (visit.signal.aborted) tellElsewhere(order, note.kind)
    if (visit.signal.aborted || note.kind !== 'paid' || keepsNote) return undefined
    payouts.closeNote(note)
    return { kind: note.kind, id: note.id }
  }

  async function pay(order: PayoutOrder, options: Options = {}): Promise<KnownEnd | undefined> {
    const end = await send(order, options)
    return end?.kind === 'unknown' ? whenKnown(order, options.keepsNote) : end
  }

  return {
    pay,
    /** From the confirmation to the result, including the code dialog. */
    isBusy: busy,
    /** The request is running, or its status is being polled. */
    isSending: computed(() => busy.value && !isAsking.value),
  }
}
