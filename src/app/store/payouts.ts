import { until, useIntervalFn } from '@vueuse/core'
import { defineStore } from 'pinia'
import { computed, ref, watch } from 'vue'
import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { findSent, newestId } from '@/shell/changes/sendKey'
import { RefusedError } from '@/shell/failures'
import { isSameText } from '@/shell/forms/values'
import { isRecord } from '@/shell/guards/shape'
import { useAction } from '@/shell/guards/useAction'
import { isNoWebPage, sendChange, TIME_LIMIT } from '../requests/changes'
import type { PayoutOrder } from '../rules/payoutOrders'
import { useAccountsStore } from './accounts'
import { useItemRedemptionsStore } from './item_redemptions'
import { useProductsStore } from './products'
import { usePurchasedStore } from './purchased'
import { useOtherPayouts } from './shared/otherPayouts'
import { isOpen, SURELY_OVER, usePayoutNote, type PayoutNote } from './shared/payoutNote'
import { checkRedemptionStatus, endOfStatus } from './shared/redemptionStatus'

export interface PayoutEnd {
  /**
   * "paid" and "processing": the money was taken from the balance. "refused" and "failed": it was not taken, or it was
   * returned. "unknown": even the history cannot tell.
   */
  kind: Exclude<PayoutNote['kind'], 'sending' | 'checking'>
  /** 0 if the server has sent none. */
  id: number
  /** Why it was refused. */
  error?: unknown
}

const LOOK_AGAIN = 5_000

/** Not every response has a body, or names the redemption. */
const isAcceptance = (reply: unknown): reply is unknown =>
  isNoWebPage(reply) && !(isRecord(reply) && reply.error)

/** A transfer counts as paid once it was accepted. */
function endOf({ awaitsCode }: PayoutNote, { id, status }: { id?: unknown; status?: unknown }) {
  const kind = endOfStatus(status)
  return { id: Number(id) || 0, kind: kind === 'processing' && !awaitsCode ? 'paid' : kind }
}

/** Sends the payouts. While the outcome of one is unknown, no other is sent, in no screen or tab. */
export const usePayoutsStore = defineStore('payouts', () => {
  const history = useItemRedemptionsStore()
  const outdated = [useProductsStore(), useAccountsStore(), usePurchasedStore(), history]
  const { note, read, write, update } = usePayoutNote()
  /** The ids of the payouts whose outcome this page has shown. */
  const own = new Set<number>()
  const others = useOtherPayouts(own)
  const isSending = ref(false)
  const isChecking = computed(() => note.value?.kind === 'checking')
  const isRunning = computed(() => isSending.value || isOpen(note.value))

  /** The payout in the loaded history: `false` if it is not there, `undefined` if the history cannot tell. */
  const redemptionOf = (sent: PayoutNote) =>
    findSent(
      history.item_redemptions,
      sent,
      // The history may write a brand in other letters than the request: "Target" for "TARGET".
      ({ brand, redemption_value }) =>
        isSameText(brand, sent.entry.brand) && redemption_value === sent.entry.redemption_value,
    )

  function refreshWallet(): void {
    for (const module of outdated) void module.refresh()
  }

  async function request({ path, body }: PayoutOrder, sent: PayoutNote) {
    const isMade = () => redemptionOf(sent) && true
    // Without keys, a payout that the browser itself has sent twice is refused the second time.
    const ifLost = { reload: history.load, isMade, isRefusedIfRepeated: true }
    const reply = await sendChange(path, body, { expect: isAcceptance, ifLost })
    const data = isRecord(reply) && isRecord(reply.data) ? reply.data : {}
    if (reply !== undefined && !data.id) await arrivesSoon(history.load())
    return endOf(sent, data.id ? data : { ...data, ...redemptionOf(sent) })
  }

  /** Resolves as soon as the outcome is known: from the response or, if that got lost, from the history. */
  async function carryOut(order: PayoutOrder): Promise<PayoutEnd> {
    const { summary, entry, awaitsCode, body } = order
    const { send_key } = body
    const after = history._ts > 0 ? newestId(history.item_redemptions) : undefined
    const sentAt = Date.now()
    const sent: PayoutNote = { send_key, after, summary, entry, awaitsCode, sentAt, kind: 'sending', id: 0 }
    write(sent)
    try {
      const end = await request(order, sent)
      update(send_key, end)
      return end
    } catch (error) {
      const isRefused = error instanceof RefusedError
      update(send_key, { kind: isRefused ? 'refused' : 'checking' })
      if (isRefused) throw error
    }
    const known = await until(note).toMatch((one) => one?.send_key !== send_key || !isOpen(one))
    return known?.send_key === send_key ? (known as PayoutEnd) : { kind: 'unknown', id: 0 }
  }

  /**
   * Sends the order once. Never throws. Returns `undefined` if nothing was sent, which the notes explain: the outcome of
   * another payout is unknown, or one was made elsewhere since the screen was opened. If that cannot be found out,
   * nothing is sent either, as in every form. Once `signal` aborts, nobody waits for the code of a gift card.
   */
  async function send(order: PayoutOrder, signal: AbortSignal): Promise<PayoutEnd | undefined> {
    read()
    if (isRunning.value) return undefined
    isSending.value = true
    try {
      const isOutdated = await others.findOtherPayouts()
      // Another tab may have sent one in the meantime.
      read()
      if (isOutdated || isOpen(note.value)) return undefined
      const end = await carryOut(order)
      own.add(end.id)
      if (end.kind !== 'processing' || !end.id) return end
      return { ...end, kind: await checkRedemptionStatus(end.id, signal) }
    } catch (error) {
      return { kind: 'refused', id: 0, error }
    } finally {
      isSending.value = false
    }
  }

  /** Looks for a payout in the history, because its response got lost, or the page that sent it may be closed. */
  const { run: follow } = useAction(async () => {
    const sent = note.value
    if (!sent) return
    const age = Date.now() - sent.sentAt
    const redemption = (await arrivesSoon(history.load())) ? redemptionOf(sent) : undefined
    if (redemption) update(sent.send_key, endOf(sent, redemption))
    else if (age > SURELY_OVER) update(sent.send_key, { kind: redemption === false ? 'refused' : 'unknown' })
    else if (age > TIME_LIMIT) update(sent.send_key, { kind: 'checking' })
  })

  const isFollowed = computed(() => isChecking.value || (isRunning.value && !isSending.value))
  const following = useIntervalFn(follow, LOOK_AGAIN, { immediate: false, immediateCallback: true })
  watch(isFollowed, (isNeeded) => (isNeeded ? following.resume() : following.pause()), { immediate: true })
  watch(isRunning, (runs) => runs || refreshWallet())

  return {
    isRunning,
    isChecking,
    note,
    noteViews: ref(0),
    otherPayouts: others.otherPayouts,
    closeOtherPayout: others.closeOtherPayout,
    /**
     * Called with the load of each payout screen, as soon as no payout is running. Throws if the history cannot be
     * loaded, because payouts that are made elsewhere from now on could not be found.
     */
    openScreen: others.noteKnownPayouts,
    send,
    refreshWallet,
    /** Before this, the balance can still contain the money of a running payout. */
    whenIdle: () => until(isRunning).toBe(false),
    closeNote: (send_key: string) => update(send_key),
  }
})
