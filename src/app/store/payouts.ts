import { until } from '@vueuse/core'
import { defineStore } from 'pinia'
import { readonly, ref, shallowRef } from 'vue'
import { attempt } from '@/platform/attempt'
import { isSurelyRefused, type RefusedError } from '@/shell/failures'
import { isNumber, isRecord, isText, oneOf, shape } from '@/shell/guards/shape'
import { WV } from '@/shell/session/wv'
import { sendChange, TIME_LIMIT } from '../requests/changes'
import type { PayoutOrder } from '../rules/payoutOrders'
import { checkRedemptionStatus, endOfStatus, type RedemptionEnd } from '../rules/redemptionStatus'
import { useAccountsStore } from './accounts'
import { useItemRedemptionsStore } from './item_redemptions'
import { useProductsStore } from './products'
import { usePurchasedStore } from './purchased'

/**
 * "paid" and "processing": the money has left the wallet. "refused" and "failed": it has not, or it is back.
 * "unknown": nobody can say, so the couple must look before it tries again.
 */
export type PayoutEnd =
  | { kind: RedemptionEnd; /** 0 when the service has named none. */ id: number }
  | { kind: 'refused'; error: RefusedError }
  | { kind: 'unknown' }

/** The last payout, for as long as the couple may not know how it went. */
export interface PayoutNote {
  summary: string
  kind: PayoutEnd['kind'] | 'sending'
  sentAt: number
}

const isNote = shape<PayoutNote>({
  summary: isText,
  kind: oneOf('sending', 'paid', 'processing', 'refused', 'failed', 'unknown'),
  sentAt: isNumber,
})

const isAcceptance = (reply: unknown): reply is '' | Record<string, unknown> =>
  reply === '' || (isRecord(reply) && !reply.error)

async function request({ path, body, awaitsCode }: PayoutOrder): Promise<PayoutEnd> {
  try {
    const reply = await sendChange(path, body, { expect: isAcceptance })
    const redemption = reply && isRecord(reply.data) ? reply.data : {}
    const id = Number(redemption.id) || 0
    if (endOfStatus(redemption.status) === 'failed') return { kind: 'failed', id }
    if (!awaitsCode) return { kind: 'paid', id }
    return id ? { kind: 'processing', id } : { kind: 'unknown' }
  } catch (error) {
    // A fault of the service can come after the money has gone.
    return isSurelyRefused(error) ? { kind: 'refused', error } : { kind: 'unknown' }
  }
}

/** Takes money out of the wallet: one payout at a time, whichever screens come and go meanwhile. */
export const usePayoutsStore = defineStore('payouts', () => {
  const noteKey = `lastPayout.${WV.user_id}`
  const outdated = [useProductsStore(), useAccountsStore(), usePurchasedStore(), useItemRedemptionsStore()]
  const isRunning = ref(false)
  const note = shallowRef<PayoutNote>()

  /** The note outlives the page, which can be left or loaded anew in the middle of a payout. */
  function keep(next?: PayoutNote): void {
    note.value = next
    attempt(() =>
      next ? sessionStorage.setItem(noteKey, JSON.stringify(next)) : sessionStorage.removeItem(noteKey),
    )
  }

  /** The answer to an earlier page is lost, and the service may be at work until the request's time is up. */
  function takeOver(earlier: PayoutNote): void {
    note.value = earlier
    if (earlier.kind !== 'sending') return
    isRunning.value = true
    const timeLeft = Math.min(earlier.sentAt + TIME_LIMIT - Date.now(), TIME_LIMIT)
    setTimeout(() => end({ ...earlier, kind: 'unknown' }), timeLeft)
  }

  function end(ended: PayoutNote): void {
    keep(ended)
    isRunning.value = false
    if (ended.kind !== 'refused') for (const module of outdated) void module.refresh()
  }

  /** Sends the order once and never fails. `signal` ends the wait for a code. Gives nothing while another runs. */
  async function send(order: PayoutOrder, signal: AbortSignal): Promise<PayoutEnd | undefined> {
    if (isRunning.value) return undefined
    isRunning.value = true
    const sent = { summary: order.summary, sentAt: Date.now() }
    keep({ ...sent, kind: 'sending' })
    const outcome = await request(order)
    if (outcome.kind === 'processing') {
      keep({ ...sent, kind: outcome.kind })
      outcome.kind = await checkRedemptionStatus(outcome.id, signal)
    }
    end({ ...sent, kind: outcome.kind })
    return outcome
  }

  const earlier = attempt<unknown>(() => JSON.parse(sessionStorage.getItem(noteKey) ?? 'null'))
  if (isNote(earlier)) takeOver(earlier)

  return {
    isRunning: readonly(isRunning),
    note,
    send,
    /** A balance that is read before this may still hold money that is on its way out. */
    whenIdle: () => until(isRunning).toBe(false),
    /** The couple knows how the last payout went. */
    dropNote: () => void (isRunning.value || keep()),
  }
})
