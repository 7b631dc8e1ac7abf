import { until, useIntervalFn } from '@vueuse/core'
import { defineStore } from 'pinia'
import { computed, ref, watch } from 'vue'
import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { noteFinishedChange } from '@/shell/changes/finished'
import { findSent, newestId } from '@/shell/changes/sendKey'
import { RefusedError } from '@/shell/failures'
import { isSameText } from '@/shell/forms/values'
import { isRecord } from '@/shell/guards/shape'
import { useAction } from '@/shell/guards/useAction'
import { sendChange, TIME_LIMIT } from '../requests/changes'
import type { PayoutOrder } from '../rules/payoutOrders'
import { useAccountsStore } from './accounts'
import { useItemRedemptionsStore } from './item_redemptions'
import { useProductsStore } from './products'
import { usePurchasedStore } from './purchased'
import { loadIfThere } from './shared/loadIfThere'
import { useOtherPayouts } from './shared/otherPayouts'
import { usePayoutNote, type PayoutNote } from './shared/payoutNote'
import { checkRedemptionStatus, endOfStatus } from './shared/redemptionStatus'

export interface PayoutEnd {
  /**
   * "paid" and "processing": the money was taken from the balance. "refused" and "failed": it was not taken, or it was
   * returned. "unknown": even the history cannot tell.
   */
  kind: Exclude<PayoutNote['kind'], 'open'>
  /** 0 if the server has sent none. */
  id: number
  /** Why it was refused. */
  error?: unknown
}

/** In milliseconds. If the history does not contain a payout after this time, the server has never carried it out. */
export const SURELY_OVER = 4 * TIME_LIMIT
const LOOK_AGAIN = 5_000

/** A clock that is set back must not prolong the wait. */
const mayStillBeMade = ({ sentAt }: PayoutNote) => Math.abs(Date.now() - sentAt) < SURELY_OVER

/** A transfer counts as paid once it was accepted. */
function endOf({ awaitsCode }: PayoutNote, { id, status }: { id?: unknown; status?: unknown }) {
  const kind = endOfStatus(status)
  return { id: Number(id) || 0, kind: kind === 'processing' && !awaitsCode ? 'paid' : kind }
}

/**
 * Sends the payouts. While the outcome of one is unknown, no other is sent, in no screen or tab. The outcome comes from
 * the response or, if that got lost, from the history, which tells it after two minutes at the latest.
 */
export const usePayoutsStore = defineStore('payouts', () => {
  const history = useItemRedemptionsStore()
  const outdated = [useProductsStore(), useAccountsStore(), usePurchasedStore(), history]
  const { note, read, write, update, close } = usePayoutNote()
  const { noteKnown, noteKnownPayouts, findOtherPayouts } = useOtherPayouts()
  const isOpen = computed(() => note.value?.kind === 'open')
  // A history that is being loaded may lack a payout of another tab, so it is loaded once more.
  watch(isOpen, noteFinishedChange)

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

  /** Notes what has become of the last payout. Called after each load of the history. */
  function settle(hasHistory = true): void {
    const sent = note.value
    if (!sent || ['paid', 'refused', 'failed'].includes(sent.kind)) return
    const redemption = hasHistory ? redemptionOf(sent) : undefined
    if (redemption) {
      update(sent.send_key, endOf(sent, redemption))
    } else if (sent.kind !== 'processing' && !mayStillBeMade(sent)) {
      update(sent.send_key, { kind: redemption === false ? 'refused' : 'unknown' })
    }
  }

  /** Notes the payout and its outcome. Resolves with `undefined` if the response got lost. */
  const { run: request, busy: awaitsResponse } = useAction(
    async ({ path, body, summary, entry, awaitsCode }: PayoutOrder) => {
      const { send_key } = body
      const after = history._ts > 0 ? newestId(history.item_redemptions) : undefined
      const sentAt = Date.now()
      const sent = { send_key, after, summary, entry, awaitsCode, sentAt, kind: 'open', id: 0 } as const
      write(sent)
      const isMade = () => redemptionOf(sent) && true
      // Without keys, a payout that the browser itself has sent twice is refused the second time.
      const ifLost = { reload: history.load, isMade, isRefusedIfRepeated: true }
      try {
        const reply = await sendChange(path, body, { ifLost })
        const data = isRecord(reply) && isRecord(reply.data) ? reply.data : {}
        if (reply !== undefined && !data.id) await arrivesSoon(history.load())
        const redemption = redemptionOf(sent)
        // With an empty error, only the history can prove that the payout was made.
        if (isRecord(reply) && reply.error && !data.id && !redemption) return undefined
        const end = endOf(sent, data.id ? data : { ...data, ...redemption })
        update(send_key, end)
        return end
      } catch (error) {
        if (!(error instanceof RefusedError)) return undefined
        update(send_key, { kind: 'refused' })
        throw error
      }
    },
  )

  /** The response got lost, or the page that waited for it was closed. */
  const isChecking = computed(() => isOpen.value && !awaitsResponse.value)
  const { run: look } = useAction(async () => settle(await arrivesSoon(loadIfThere(history.load))))
  const looking = useIntervalFn(look, LOOK_AGAIN, { immediate: false, immediateCallback: true })
  watch(isChecking, (isNeeded) => (isNeeded ? looking.resume() : looking.pause()), { immediate: true })

  async function endInHistory(): Promise<PayoutEnd> {
    await until(isOpen).toBe(false)
    // The note is missing if it was closed in another tab.
    const { kind = 'unknown', id = 0 } = note.value ?? {}
    return { kind: kind === 'open' ? 'unknown' : kind, id }
  }

  /**
   * Sends the order once. Never throws. Resolves with `undefined` if the outcome of another payout is unknown, as the
   * note says. Nothing is sent either if others were made since the screen was opened, or if that cannot be found out.
   * Once `signal` aborts, nobody waits for the code of a gift card.
   */
  const { run: send, busy: isSending } = useAction(
    async (order: PayoutOrder, signal: AbortSignal): Promise<PayoutEnd | undefined> => {
      read()
      if (isOpen.value) return undefined
      try {
        const conflict = await findOtherPayouts()
        // Another tab may have sent one in the meantime, and the loaded history may tell what became of the last one.
        read()
        settle()
        if (conflict) throw conflict
        if (isOpen.value) return undefined
        const end = (await request(order)) ?? (await endInHistory())
        // Otherwise the next attempt would only name this one.
        noteKnown(end.id)
        if (end.kind !== 'processing' || !end.id) return end
        return { ...end, kind: await checkRedemptionStatus(end.id, signal) }
      } catch (error) {
        return { kind: 'refused', id: 0, error }
      }
    },
  )

  const isRunning = computed(() => isSending.value || isOpen.value)
  watch(isRunning, (runs) => runs || refreshWallet())

  /**
   * Called with the load of each payout screen. Throws if the history cannot be loaded, because payouts that are made
   * elsewhere from now on could not be found.
   */
  async function openScreen(): Promise<void> {
    await noteKnownPayouts()
    read()
    settle()
  }

  return {
    isRunning,
    isChecking,
    note,
    /** How many components show the note. If there is none, the result has to be shown in another way. */
    noteViews: ref(0),
    closeNote: close,
    /** Looks in the history for what has become of the last payout. */
    look,
    openScreen,
    send,
    refreshWallet,
  }
})
