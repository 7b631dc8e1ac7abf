import { until, useIntervalFn } from '@vueuse/core'
import { defineStore } from 'pinia'
import { computed, ref, watch } from 'vue'
import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { findSent, newestId, returnsKeys } from '@/shell/changes/sendKey'
import { RefusedError } from '@/shell/failures'
import { isSameText } from '@/shell/forms/values'
import { isRecord } from '@/shell/guards/shape'
import { useAction } from '@/shell/guards/useAction'
import { loadAgain } from '@/shell/loads/loadAgain'
import type { ItemRedemption } from '@/shell/records/gifts'
import { isNoWebPage, sendChange, TIME_LIMIT } from '../requests/changes'
import { useOtherPayouts } from './shared/otherPayouts'
import {
  isOpen,
  isSameTry,
  mayBeMissed,
  mayStillArrive,
  overAt,
  usePayoutNotes,
  type PayoutNote,
} from './shared/payoutNotes'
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

type SentPayout = Omit<PayoutNote, 'kind'>

interface Visit {
  /** Aborted when the screen is closed. The status is then no longer polled, and a note shows the result. */
  signal: AbortSignal
  /** The screen has no view for "paid", so the note shows it. */
  keepsNote?: boolean
}

const LOOK_AGAIN = 3_000

/** It is not known yet whether the payout will succeed, and its note was not closed as "being processed". */
const isUnsettled = ({ kind, isClosed }: PayoutNote) =>
  kind === 'unknown' || (kind === 'processing' && !isClosed)

/** A transfer counts as paid once it was accepted. */
const kindFor = ({ awaitsCode }: PayoutNote, kind: PayoutNote['kind']) =>
  kind === 'processing' && !awaitsCode ? 'paid' : kind

/** Not every response has a body, or names the redemption. */
const isAcceptance = (reply: unknown): reply is unknown =>
  isNoWebPage(reply) && !(isRecord(reply) && reply.error)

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

  /** The payout in the loaded history: `false` if it is not there, `undefined` if the history cannot tell. */
  function redemptionOf(note: SentPayout) {
    const { brand = '', redemption_value } = note.entry ?? {}
    const isSame = (one: ItemRedemption) =>
      // The history may write a brand in other letters than the request: "Target" for "TARGET".
      isSameText(one.brand, brand) &&
      one.redemption_value === redemption_value &&
      !own.has(one.id) &&
      !note.others?.includes(one.id)
    return (
      history.item_redemptions.find(({ id }) => id === note.id) ??
      findSent(history.item_redemptions, note, isSame)
    )
  }

  const others = useOtherPayouts(
    (one) =>
      own.has(one.id) ||
      own.has(one.send_key ?? '') ||
      notes.value.some((note) => redemptionOf(note) === one),
  )

  /**
   * Called with the load of each payout screen, as soon as no other payout is running. Throws if the history cannot be
   * loaded, because payouts that are made elsewhere from now on could not be found.
   */
  function openScreen(): Promise<void> {
    openedAt = Date.now()
    return others.noteKnownPayouts()
  }

  /** Without keys, an earlier payout in doubt could be taken for this one, also after the page was closed. */
  function keepApart(send_key: string, id: number): void {
    own.add(id)
    for (const note of notes.value) {
      if (note.send_key === send_key) continue
      update({ send_key: note.send_key, others: [...(note.others ?? []), id] })
    }
  }

  function refreshWallet(): void {
    for (const module of outdated) void module.refresh()
  }

  async function request({ path, body }: PayoutOrder, note: SentPayout): Promise<PayoutEnd> {
    const isMade = () => redemptionOf(note) && true
    // `send` has just loaded the history: it can contain an earlier attempt with an unknown outcome.
    const wasMade = async () => isMade() === true
    // Without keys, a payout that the browser itself has sent twice is refused the second time.
    const ifLost = { reload: history.load, isMade, wasMade, isRefusedIfRepeated: true }
    try {
      const { send_key } = note
      const reply = await sendChange(path, { ...body, send_key }, { expect: isAcceptance, ifLost })
      const data = isRecord(reply) && isRecord(reply.data) ? reply.data : {}
      if (reply !== undefined && !data.id) await arrivesSoon(history.load())
      const { id: named, status } = data.id ? data : { ...data, ...redemptionOf(note) }
      const id = Number(named) || 0
      if (endOfStatus(status) === 'failed') return { kind: 'failed', id }
      return { kind: note.awaitsCode ? 'processing' : 'paid', id }
    } catch (error) {
      // Without a response, the request may still be on its way to the server, even if the history does not contain
      // it.
      return error instanceof RefusedError ? { kind: 'refused', error } : { kind: 'unknown' }
    }
  }

  async function carryOut(order: PayoutOrder, { signal, keepsNote }: Visit): Promise<PayoutEnd> {
    const { content, summary, entry, awaitsCode = false } = order
    // If an earlier attempt may have been paid, this one has the same key, so that the server does not pay twice.
    const doubt = notes.value.find((note) => note.content === content && isSameTry(note, openedAt))
    const { send_key, after, others, id }: Pick<PayoutNote, 'send_key' | 'after' | 'others' | 'id'> =
      doubt ?? {
        ...order.body,
        after: history._ts > 0 ? newestId(history.item_redemptions) : undefined,
        id: 0,
      }
    const note = { send_key, after, others, content, summary, entry, awaitsCode, sentAt: Date.now(), id }
    ownKey.value = send_key
    own.add(send_key)
    keep({ ...note, kind: 'sending' })

    const end = await request(order, note)
    if ('id' in end && end.id) keepApart(send_key, end.id)
    if (end.kind === 'processing' && end.id) {
      keep({ ...note, ...end })
      end.kind = await checkRedemptionStatus(end.id, signal)
    }
    const isTold = !signal.aborted && end.kind !== 'unknown' && !(keepsNote && end.kind === 'paid')
    if (doubt && end.kind === 'refused') keep(doubt)
    else if (isTold) drop(send_key)
    else {
      const settledAt = signal.aborted ? Date.now() : undefined
      keep({ ...note, kind: end.kind, id: 'id' in end ? end.id : 0, settledAt })
    }
    return end
  }

  /** The loaded history may contain what another order was not known to have done. */
  function settleOthers({ content }: PayoutOrder): void {
    for (const note of notes.value) {
      const redemption = note.kind === 'unknown' && note.content !== content && redemptionOf(note)
      if (!redemption) continue
      const kind = kindFor(note, endOfStatus(redemption.status))
      const { send_key } = note
      update({
        send_key,
        id: redemption.id,
        kind,
        settledAt: Date.now(),
        isClosed: false,
        isRepeated: false,
      })
    }
  }

  /**
   * Whether the couple may have missed that an earlier payout was made: the same one before this screen was opened, or
   * another one since then. Or an earlier payout may still be carried out in addition to this one: another one, or the
   * same if the server may know no keys. The second time, the couple has read the note.
   */
  function hasUnreadNote(order: PayoutOrder): boolean {
    settleOthers(order)
    const isMadeOnce = order.isUnique || returnsKeys(history.item_redemptions)
    const earlier = notes.value.find((note) => {
      const isSame = note.content === order.content
      if (mayBeMissed(note)) return isSameTry(note, openedAt) !== isSame
      return mayStillArrive(note) && !redemptionOf(note) && !(isSame && isMadeOnce)
    })
    if (!earlier) return false
    const { send_key, isRepeated = false } = earlier
    update({ send_key, isRepeated: true, isClosed: isRepeated })
    return !isRepeated
  }

  /**
   * Sends the order once. Never throws. Returns `undefined` if nothing was sent, which the notes explain: another payout
   * is running, the couple may have missed an earlier one or that it can still be carried out, or a payout was made
   * elsewhere since the screen was opened. If that cannot be found out, nothing is sent either, as in every form.
   */
  async function send(order: PayoutOrder, visit: Visit): Promise<PayoutEnd | undefined> {
    read()
    if (isRunning.value) return undefined
    ownKey.value = order.body.send_key
    try {
      const isOutdated = await others.findOtherPayouts()
      read()
      if (isOutdated || isSentElsewhere.value || hasUnreadNote(order)) return undefined
      return await carryOut(order, visit)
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
    const redemption = redemptionOf(note)
    const id = note.id || (redemption && redemption.id)
    if (id) {
      const kind = await askForStatus(id).catch(() => note.kind)
      return { id, kind: kindFor(note, kind) }
    }
    // The response has said that it was accepted.
    if (!isOpen(note)) return note
    if (hasHistory && redemption === false && Date.now() >= overAt(note)) return { id: 0, kind: 'refused' }
    return { id: 0, kind: age < TIME_LIMIT ? note.kind : 'unknown' }
  }

  /**
   * Updates the notes with the current status of their payouts, which may have been sent by a page that was closed.
   */
  const { run: followNotes } = useAction(async () => {
    for (const note of notes.value) {
      const isOver = ['refused', 'failed'].includes(note.kind) || (note.isClosed && !isOpen(note))
      // While this page sends a payout, an equal one in doubt could be taken for it.
      if (ownKey.value || isOver) continue
      const now = await lookUp(note)
      if (now.kind === note.kind && now.id === note.id) continue
      const isSettled = isOpen(note) && now.kind !== 'unknown'
      update({
        send_key: note.send_key,
        ...now,
        // A closed note appears again when its status changes.
        ...(now.kind !== note.kind && { isClosed: false }),
        ...(isSettled && { settledAt: Date.now(), isRepeated: false }),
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
