import { useEventListener } from '@vueuse/core'
import { readonly, shallowRef } from 'vue'
import { attempt } from '@/platform/attempt'
import type { SentMark } from '@/shell/changes/sendKey'
import { isBoolean, isNumber, isNumberOrNull, isText, oneOf, optional, shape } from '@/shell/guards/shape'
import { WV } from '@/shell/session/wv'
import { TIME_LIMIT } from '../../requests/changes'
import type { PayoutOrder } from '../../rules/payoutOrders'

/** The last payout, until a screen has shown its outcome or the couple has closed the note. */
export interface PayoutNote extends SentMark, Pick<PayoutOrder, 'summary' | 'entry' | 'awaitsCode'> {
  sentAt: number
  /** "checking": the response got lost, and the history will tell. "unknown": it could not tell either. */
  kind: 'sending' | 'checking' | 'paid' | 'processing' | 'refused' | 'failed' | 'unknown'
  /** The id of the redemption; 0 if it is not known. */
  id: number
}

/** In milliseconds. If the history does not contain a payout after this time, the server has never carried it out. */
export const SURELY_OVER = 4 * TIME_LIMIT

/** Whether the payout may still be made, so that no other may be sent. */
export const isOpen = (note?: PayoutNote) => note?.kind === 'sending' || note?.kind === 'checking'

const isNote = shape<PayoutNote>({
  send_key: isText,
  after: optional(isNumber),
  summary: isText,
  entry: shape<PayoutOrder['entry']>({ brand: isText, redemption_value: isNumberOrNull }),
  awaitsCode: isBoolean,
  sentAt: isNumber,
  kind: oneOf('sending', 'checking', 'paid', 'processing', 'refused', 'failed', 'unknown'),
  id: isNumber,
})

/** The note is kept in local storage, because the page can be closed during a payout, and is shared by all tabs. */
export function usePayoutNote() {
  const place = `payout.${WV.user_id}`
  const note = shallowRef<PayoutNote>()

  function read(): void {
    const stored = attempt<unknown>(() => JSON.parse(localStorage.getItem(place) ?? 'null'))
    if (stored !== undefined) note.value = isNote(stored) ? stored : undefined
  }

  function write(next?: PayoutNote): void {
    note.value = next
    attempt(() => localStorage.setItem(place, JSON.stringify(next ?? null)))
  }

  /** Changes or removes the note, unless another tab has sent another payout since. */
  function update(send_key: string, change?: Partial<PayoutNote>): void {
    read()
    if (note.value?.send_key === send_key) write(change && { ...note.value, ...change })
  }

  read()
  useEventListener(window, ['storage', 'pageshow'], read)

  return { note: readonly(note), read, write, update }
}
