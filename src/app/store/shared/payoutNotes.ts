import { useEventListener } from '@vueuse/core'
import { readonly, shallowRef } from 'vue'
import { attempt } from '@/platform/attempt'
import type { SentMark } from '@/shell/changes/sendKey'
import {
  isBoolean,
  isNumber,
  isNumberOrNull,
  isText,
  listOf,
  oneOf,
  optional,
  shape,
} from '@/shell/guards/shape'
import { WV } from '@/shell/session/wv'
import { TIME_LIMIT } from '../../requests/changes'
import type { PayoutOrder } from '../../rules/payoutOrders'

/** A payout whose outcome the couple may not know. */
export interface PayoutNote extends SentMark {
  content: string
  summary: string
  /** Missing in notes of earlier versions. */
  entry?: PayoutOrder['entry']
  /** The ids of other payouts of the couple, which the history may list like this one. */
  others?: readonly number[]
  awaitsCode: boolean
  sentAt: number
  kind: 'sending' | 'paid' | 'processing' | 'refused' | 'failed' | 'unknown'
  /** The id of the redemption; 0 until the server has sent one. */
  id: number
  /** The couple has closed the note. It is kept, because another attempt needs its key. */
  isClosed?: boolean
  /** When the outcome became known, if no screen was waiting for it. */
  settledAt?: number
  /** Another payout was requested since. The first time, nothing is sent, because the couple may have missed this note. */
  isRepeated?: boolean
}

const MOST_NOTES = 5

/** Whether another attempt needs the same key. With a new one, it could pay twice. */
export const isOpen = ({ kind }: PayoutNote) => kind === 'unknown' || kind === 'sending'

/**
 * Whether the same order, sent from a form that was opened at `openedAt`, is another attempt at this payout. This also
 * applies if the outcome became known while the form was open, because the couple may not have seen it before pressing
 * the button.
 */
export const isSameTry = ({ kind, settledAt = 0 }: PayoutNote, openedAt: number) =>
  kind === 'unknown' || (kind !== 'failed' && settledAt > openedAt)

/** The couple has left the screen before it could show that the money was paid, and has not closed the note. */
export const mayBeMissed = ({ kind, settledAt, isClosed }: PayoutNote) =>
  (kind === 'paid' || kind === 'processing') && settledAt !== undefined && !isClosed

/** If the history does not contain a payout from then on, the server has never carried it out. */
export const overAt = ({ sentAt }: Pick<PayoutNote, 'sentAt'>) => sentAt + 4 * TIME_LIMIT

/** The server may carry the payout out after the app has stopped waiting, and the couple has not closed a note on it. */
export const mayStillArrive = (note: PayoutNote) =>
  note.kind === 'unknown' && Date.now() < overAt(note) && !(note.isRepeated && note.isClosed)

const areNotes = listOf(
  shape<PayoutNote>({
    send_key: isText,
    after: optional(isNumber),
    content: isText,
    summary: isText,
    entry: optional(shape<PayoutOrder['entry']>({ brand: isText, redemption_value: isNumberOrNull })),
    others: optional(listOf(isNumber)),
    awaitsCode: isBoolean,
    sentAt: isNumber,
    kind: oneOf('sending', 'paid', 'processing', 'refused', 'failed', 'unknown'),
    id: isNumber,
    isClosed: optional(isBoolean),
    settledAt: optional(isNumber),
    isRepeated: optional(isBoolean),
  }),
)

/**
 * The notes are kept in local storage, because the page can be closed during a payout, and are shared by all tabs.
 */
export function usePayoutNotes() {
  const place = `payouts.${WV.user_id}`
  const notes = shallowRef<readonly PayoutNote[]>([])

  function read(): readonly PayoutNote[] {
    const stored = attempt<unknown>(() => JSON.parse(localStorage.getItem(place) ?? '[]'))
    if (areNotes(stored)) notes.value = stored
    return notes.value
  }

  function write(next: PayoutNote[]): void {
    notes.value = next.filter((note, index) => index < MOST_NOTES || isOpen(note))
    attempt(() => localStorage.setItem(place, JSON.stringify(notes.value)))
  }

  const without = (send_key: string) => read().filter((note) => note.send_key !== send_key)

  read()
  useEventListener(window, ['storage', 'pageshow'], read)

  return {
    notes: readonly(notes),
    /** Includes changes by other tabs. */
    read,
    keep: (note: PayoutNote) => write([note, ...without(note.send_key)]),
    /** Another tab may have removed it meanwhile. */
    update: (note: Partial<PayoutNote> & Pick<PayoutNote, 'send_key'>) =>
      write(read().map((one) => (one.send_key === note.send_key ? { ...one, ...note } : one))),
    drop: (send_key: string) => write(without(send_key)),
  }
}
