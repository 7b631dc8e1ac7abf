import { until, useIntervalFn } from '@vueuse/core'
import { defineStore } from 'pinia'
import { computed, ref, watch } from 'vue'
import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { hasSendKey } from '@/shell/changes/sendKey'
import { RefusedError } from '@/shell/failures'
import { isRecord } from '@/shell/guards/shape'
import { useAction } from '@/shell/guards/useAction'
import { loadAgain } from '@/shell/loads/loadAgain'
import { sendChange, TIME_LIMIT } from '../requests/changes'
import { useOtherPayouts } from './shared/otherPayouts'
import { isOpen, isSameTry, mayBeMissed, usePayoutNotes, type PayoutNote } from './shared/payoutNotes'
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
 * "paid" and "processing": the money was taken from the balance. "refused" and "failed": it was not taken, or it was
 * returned. "unknown": the outcome is not known yet.
 */
export type PayoutEnd =
  | { kind: RedemptionEnd; /** 0 if the server has sent none. */ id: number }
  | { kind: 'refused'; error: unknown }
  | { kind: 'unknown' }

interface Visit {
  /** Aborted when the screen is closed. The status is then no longer polled, and a note shows the result. */
  signal: AbortSignal
  /** The screen has no view for "paid", so the note shows it. */
  keepsNote?: boolean
}

const LOOK_AGAIN = 3_000

/** If the history does not contain a payout after this time, the server has never carried it out. */
const SURELY_OVER = 4 * TIME_LIMIT

/** It is not known yet whether the payout will succeed, and its note was not closed as "being processed". */
const isUnsettled = ({ kind, isClosed }: PayoutNote) =>
  kind === 'unknown' || (kind === 'processing' && !isClosed)

const isAcceptance = (reply: unknown): reply is '' | Record<string, unknown> =>
  reply === '' || (isRecord(reply) && !reply.error)

/** Sends the payouts: one at a time, in all screens and tabs. */
export const usePayoutsStore = defineStore('payouts', () => {
  const history = useItemRedemptionsStore()
  const outdated = [useProductsStore(), useAccountsStore(), usePurchasedStore(), history]
  const { notes, read, keep, update, drop } = usePayoutNotes()
  /** The key of the payout that this page is sending; empty if there is none. */
  const ownKey = ref('')
  /** The keys and ids of all payouts of this page. */
  const own = new Set<string | number>()
  /** When the current payout screen began to load its form. */
  let openedAt = 0
  /** How many components show the notes. If there is none, the result has to be shown in another way. */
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

  /**
   * Called with the load of each payout screen, as soon as no other payout is running. Throws if the history cannot be
   * loaded, because payouts that are made elsewhere from now on could not be found.
   */
  function openScreen(): Promise<void> {
    openedAt = Date.now()
    return others.noteKnownPayouts()
  }

  function refreshWallet(): void {
    for (const module of outdated) void module.refresh()
  }

  const redemptionOf = (key: string) => history.item_redemptions.find(({ send_key }) => send_key === key)

  const isListed = (key: string) => hasSendKey(history.item_redemptions, key)

  async function request({ path, body, awaitsCode }: PayoutOrder): Promise<PayoutEnd> {
    const isMade = () => isListed(body.send_key)
    // `send` has just loaded the history: it can contain an earlier attempt with an unknown outcome.
    const ifLost = { reload: history.load, isMade, wasMade: async () => isMade() === true }
    try {
      const reply = await sendChange(path, body, { expect: isAcceptance, ifLost })
      const data = reply === undefined ? redemptionOf(body.send_key) : reply && reply.data
      const { id: named, status } = isRecord(data) ? data : {}
      const id = Number(named) || 0
      if (endOfStatus(status) === 'failed') return { kind: 'failed', id }
      if (!awaitsCode) return { kind: 'paid', id }
      return id ? { kind: 'processing', id } : { kind: 'unknown' }
    } catch (error) {
      // Without a response, the request may still be on its way to the server, even if the history does not contain
      // it.
      return error instanceof RefusedError ? { kind: 'refused', error } : { kind: 'unknown' }
    }
  }

  async function carryOut(order: PayoutOrder, { signal, keepsNote }: Visit): Promise<PayoutEnd> {
    const { content, summary, awaitsCode = false } = order
    // If an earlier attempt may have been paid, this one has the same key, so that the server does not pay twice.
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
    return end
  }

  /**
   * Sends the order once. Never throws. Returns `undefined` if nothing was sent, which the notes explain: another payout
   * is running, the couple may have missed that it has requested the same before, or a payout was made elsewhere since
   * the screen was opened. If that cannot be found out, nothing is sent either, as in every form.
   */
  async function send(order: PayoutOrder, visit: Visit): Promise<PayoutEnd | undefined> {
    read()
    if (isRunning.value) return undefined
    ownKey.value = order.body.send_key
    try {
      const earlier = notes.value.find((note) => note.content === order.content && mayBeMissed(note))
      if (earlier && !isSameTry(earlier, openedAt)) {
        // The second time, the couple has read the note.
        const { send_key, isRepeated = false } = earlier
        update({ send_key, isRepeated: !isRepeated, isClosed: isRepeated })
        if (!isRepeated) return undefined
      }
      const isOutdated = await others.findOtherPayouts()
      read()
      return isOutdated || isSentElsewhere.value ? undefined : await carryOut(order, visit)
    } catch (error) {
      return { kind: 'refused', error }
    } finally {
      ownKey.value = ''
      refreshWallet()
    }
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

  /**
   * Updates the notes with the current status of their payouts, which may have been sent by a page that was closed.
   */
  const { run: followNotes } = useAction(async () => {
    for (const note of notes.value) {
      const isOver = ['refused', 'failed'].includes(note.kind) || (note.isClosed && !isOpen(note))
      if (note.send_key === ownKey.value || isOver) continue
      const now = await lookUp(note)
      if (now.kind === note.kind && now.id === note.id) continue
      const isSettled = isOpen(note) && now.kind !== 'unknown'
      update({
        send_key: note.send_key,
        ...now,
        // A closed note appears again when its status changes.
        ...(now.kind !== note.kind && { isClosed: false }),
        ...(isSettled && { settledAt: Date.now() }),
      })
      refreshWallet()
    }
  })

  const { run: followDoubts } = useAction(async () => {
    const areOpen = () => notes.value.some(isUnsettled)
    await loadAgain(async () => {
      await followNotes()
      if (areOpen()) throw new Error('The history does not show the result yet')
    }, areOpen)
  })

  /** Follows up a payout with an unknown outcome, on every screen, until the history shows the result. */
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
    otherPayouts: others.otherPayouts,
    closeOtherPayout: others.closeOtherPayout,
    openScreen,
    send,
    whenSettled,
    followNotes,
    refreshWallet,
    /** Before this, the balance can still contain the money of a running payout. */
    whenIdle: () => until(isRunning).toBe(false),
    /**
     * If another attempt may need the key of the note, the note is only hidden. With a new key, the attempt would pay
     * twice.
     */
    closeNote: (note: PayoutNote) =>
      isOpen(note) || note.settledAt ? update({ ...note, isClosed: true }) : drop(note.send_key),
  }
})
