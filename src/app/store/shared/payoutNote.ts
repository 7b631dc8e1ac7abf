import { useEventListener } from '@vueuse/core'
import { readonly, shallowRef } from 'vue'
import { attempt } from '@/platform/attempt'
import {
  isBoolean,
  isNumber,
  isNumberOrNull,
  isText,
  oneOf,
  optional,
  shape,
  type Checked,
} from '@/shell/guards/shape'
import { OPEN_PAYOUT } from '@/shell/session/signOut'
import { WV } from '@/shell/session/wv'

const isNote = shape({
  send_key: isText,
  after: optional(isNumber),
  summary: isText,
  entry: shape({ brand: isText, redemption_value: isNumberOrNull }),
  awaitsCode: isBoolean,
  sentAt: isNumber,
  /** "open": the payout may still be made. "unknown": it cannot be made any more, but the history has not told yet. */
  kind: oneOf('open', 'unknown', 'paid', 'processing', 'refused', 'failed'),
  /** The id of the redemption; 0 if it is not known. */
  id: isNumber,
})

/** The last payout, until a screen has shown its outcome or the couple has closed the note. */
export type PayoutNote = Checked<typeof isNote>

/**
 * The note is kept in local storage, because the page can be closed during a payout, and is shared by all tabs. Until
 * the outcome is known, it even outlives the session.
 */
export function usePayoutNote() {
  const place = `payout.${WV.user_id}`
  const openPlace = `${OPEN_PAYOUT}${WV.user_id}`
  const note = shallowRef<PayoutNote>()

  function read(): void {
    const stored = attempt<unknown>(() =>
      JSON.parse(localStorage.getItem(openPlace) ?? localStorage.getItem(place) ?? 'null'),
    )
    if (stored !== undefined) note.value = isNote(stored) ? stored : undefined
  }

  function write(next?: PayoutNote): void {
    note.value = next
    const isOpen = next?.kind === 'open' || next?.kind === 'unknown'
    attempt(() => {
      localStorage.setItem(isOpen ? openPlace : place, JSON.stringify(next ?? null))
      localStorage.removeItem(isOpen ? place : openPlace)
    })
  }

  /** Unless another tab has sent another payout since. */
  function update(send_key: string, change: Partial<PayoutNote>): void {
    read()
    if (note.value?.send_key === send_key) write({ ...note.value, ...change })
  }

  /** As long as the outcome is unknown, the note is only hidden: the next screen or attempt looks for it again. */
  function close(send_key: string): void {
    read()
    if (note.value?.send_key !== send_key) return
    if (note.value.kind === 'unknown') note.value = undefined
    else write()
  }

  read()
  useEventListener(window, ['storage', 'pageshow'], read)

  return { note: readonly(note), read, write, update, close }
}
