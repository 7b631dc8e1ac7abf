import { until, useIntervalFn } from '@vueuse/core'
import { defineStore } from 'pinia'
import { computed, ref, watch } from 'vue'
import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { RefusedError } from '@/shell/failures'
import { isRecord } from '@/shell/guards/shape'
import { useAction } from '@/shell/guards/useAction'
import { loadAgain } from '@/shell/loads/loadAgain'
import { sendChange, TIME_LIMIT } from '../requests/changes'
import { useOtherPayouts } from './shared/otherPayouts'
import { isOpen, isSameTry, usePayoutNotes, type PayoutNote } from './shared/payoutNotes'
import type { PayoutOrder } from '../rules/payoutOrders'
import {
  askForStatus,
  checkRedemptionStatus,
  endOfStatus,
  type RedemptionEnd,
} from './shared/redemptionStatus'
import { useAccountsStore } from './accounts'
import { useItemRedemptionsStore } from './item_redemptions'
import { useProductsStore } from './products'
import { usePurchasedStore } from './purchased'

/**
 * "paid" and "processing": the money has left the wallet. "refused" and "failed": it has not, or it is back.
 * "unknown": nobody can say yet.
 */
export type PayoutEnd =
  | { kind: RedemptionEnd; /** 0 when the service has named none. */ id: number }
  | { kind: 'refused'; error: RefusedError }
  | { kind: 'unknown' }

interface Visit {
  /** When the screen was opened. */
  openedAt: number
  /** The couple has left the screen: nobody waits for a code any more, and the end has to be noted. */
  signal: AbortSignal
  /** The screen has no view for "paid", so the note says so. */
  keepsNote?: boolean
}

const LOOK_AGAIN = 3_000

/** What the history lacks by then was never carried out, however slow the service was. */
const SURELY_OVER = 4 * TIME_LIMIT

/** Nobody knows yet whether the money has left the wallet for good. */
const isUnsettled = ({ kind }: PayoutNote) => kind === 'unknown' || kind === 'processing'

const isAcceptance = (reply: unknown): reply is '' | Record<string, unknown> =>
  reply === '' || (isRecord(reply) && !reply.error)

/** Takes money out of the wallet: one payout at a time, whichever screens and tabs come and go meanwhile. */
export const usePayoutsStore = defineStore('payouts', () => {
  const history = useItemRedemptionsStore()
  const outdated = [useProductsStore(), useAccountsStore(), usePurchasedStore(), history]
  const { notes, read, keep, update, drop } = usePayoutNotes()
  /** Of the payout that this page waits for. */
  const ownKey = ref('')
  /** The keys and ids of all payouts of this page. */
  const own = new Set<string | number>()
  /** How many places on the screen show the notes; without one, an end has to be told in another way. */
  const noteViews = ref(0)
  const isSentElsewhere = computed(() => notes.value.some(isElsewhere))
  const isRunning = computed(() => ownKey.value !== '' || isSentElsewhere.value)

  function isElsewhere({ kind, send_key }: PayoutNote): boolean {
    return kind === 'sending' && send_key !== ownKey.value
  }

  const others = useOtherPayouts(
    ({ id, send_key }) =>
      own.has(id) ||
      own.has(send_key ?? '') ||
      notes.value.some((note) => note.id === id || note.send_key === send_key),
  )

  function refreshWallet(): void {
    for (const module of outdated) void module.refresh()
  }

  const redemptionOf = (key: string) => history.item_redemptions.find(({ send_key }) => send_key === key)

  /** Only a history that names the keys can tell that one is missing. */
  function isListed(key: string): boolean | undefined {
    if (redemptionOf(key)) return true
    return history.item_redemptions.every(({ send_key }) => send_key !== undefined) ? false : undefined
  }

  async function request({ path, body, awaitsCode }: PayoutOrder): Promise<PayoutEnd> {
    const ifLost = { reload: history.load, isMade: () => isListed(body.send_key) }
    try {
      const reply = await sendChange(path, body, { expect: isAcceptance, ifLost })
      const data = reply === undefined ? redemptionOf(body.send_key) : reply && reply.data
      const { id: named, status } = isRecord(data) ? data : {}
      const id = Number(named) || 0
      if (endOfStatus(status) === 'failed') return { kind: 'failed', id }
      if (!awaitsCode) return { kind: 'paid', id }
      return id ? { kind: 'processing', id } : { kind: 'unknown' }
    } catch (error) {
      // Without a response, the request may still be on its way, although the history lacks it.
      return error instanceof RefusedError ? { kind: 'refused', error } : { kind: 'unknown' }
    }
  }

  /** Sends the order once and never fails. Gives nothing while another runs. */
  async function send(
    order: PayoutOrder,
    { openedAt, signal, keepsNote }: Visit,
  ): Promise<PayoutEnd | undefined> {
    if (isRunning.value || read().some(isElsewhere)) return undefined
    const { content, summary, awaitsCode = false } = order
    // Another try at what may have been paid goes out under the same key, and cannot be paid again.
    const doubt = notes.value.find((note) => note.content === content && isSameTry(note, openedAt))
    const send_key = doubt?.send_key ?? order.body.send_key
    const note = { send_key, content, summary, awaitsCode, sentAt: Date.now(), id: 0 }
    ownKey.value = send_key
    own.add(send_key)
    keep({ ...note, kind: 'sending' })

    const end = await request({ ...order, body: { ...order.body, send_key } })
    if (end.kind === 'processing') {
      keep({ ...note, ...end })
      end.kind = await checkRedemptionStatus(end.id, signal)
    }
    if ('id' in end) own.add(end.id)
    const isTold = !signal.aborted && end.kind !== 'unknown' && !(keepsNote && end.kind === 'paid')
    if (doubt && end.kind === 'refused') keep(doubt)
    else if (isTold) drop(send_key)
    else {
      const settledAt = signal.aborted ? Date.now() : undefined
      keep({ ...note, kind: end.kind, id: 'id' in end ? end.id : 0, settledAt })
    }
    ownKey.value = ''
    refreshWallet()
    return end
  }

  async function lookUp(note: PayoutNote): Promise<Pick<PayoutNote, 'kind' | 'id'>> {
    const age = Date.now() - note.sentAt
    const hasHistory = note.id > 0 || (await arrivesSoon(history.load()))
    const id = note.id || redemptionOf(note.send_key)?.id
    if (id) {
      const kind = await askForStatus(id).catch(() => note.kind)
      return { id, kind: kind === 'processing' && !note.awaitsCode ? 'paid' : kind }
    }
    const isMissing = hasHistory && isListed(note.send_key) === false
    if (isMissing && age >= SURELY_OVER) return { id: 0, kind: 'refused' }
    return { id: 0, kind: age < TIME_LIMIT ? note.kind : 'unknown' }
  }

  /** Finds out how the noted payouts stand by now: their page may be gone, or they have ended since. */
  const { run: followNotes } = useAction(async () => {
    for (const note of notes.value) {
      const isOver = ['refused', 'failed'].includes(note.kind) || (note.isClosed && !isOpen(note))
      if (note.send_key === ownKey.value || isOver) continue
      const now = await lookUp(note)
      if (now.kind === note.kind && now.id === note.id) continue
      const isSettled = isOpen(note) && now.kind !== 'unknown'
      update({
        ...note,
        ...now,
        // A closed doubt comes back once there is news of it.
        isClosed: note.isClosed && now.kind === note.kind,
        settledAt: isSettled ? Date.now() : note.settledAt,
      })
      refreshWallet()
    }
  })

  const { run: followDoubts } = useAction(async () => {
    const areOpen = () => notes.value.some(isUnsettled)
    await loadAgain(async () => {
      await followNotes()
      if (areOpen()) throw new Error('The history does not tell yet')
    }, areOpen)
  })

  /** Follows an unconfirmed payout up, on every screen, until the history tells how it has ended. */
  async function whenSettled({ content }: PayoutOrder): Promise<PayoutNote | undefined> {
    void followDoubts()
    const note = () => notes.value.find((one) => one.content === content)
    return until(note).toMatch((one) => !one || !isUnsettled(one))
  }

  const watching = useIntervalFn(followNotes, LOOK_AGAIN, { immediate: false, immediateCallback: true })
  watch(isSentElsewhere, (isSent) => (isSent ? watching.resume() : watching.pause()), { immediate: true })

  return {
    isRunning,
    notes,
    noteViews,
    ...others,
    send,
    whenSettled,
    followNotes,
    refreshWallet,
    /** A balance that is read before this may still hold money that is on its way out. */
    whenIdle: () => until(isRunning).toBe(false),
    /** A note whose key another try may need only goes out of sight, or that try would pay again. */
    closeNote: (note: PayoutNote) =>
      isOpen(note) || note.settledAt ? update({ ...note, isClosed: true }) : drop(note.send_key),
  }
})
