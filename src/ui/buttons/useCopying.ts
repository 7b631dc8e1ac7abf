import { refAutoReset } from '@vueuse/core'
import { copyText } from '@/platform/clipboard'

const FAILURE_SHOWN_FOR = 3_000

/** Copies to the clipboard. `isCopied` is true for `shownFor` milliseconds after that. */
export function useCopying(shownFor: number) {
  const isCopied = refAutoReset(false, shownFor)
  const hasFailed = refAutoReset(false, FAILURE_SHOWN_FOR)

  /** Call this directly in the event handler: phones do not allow copying after an `await`. It never throws. */
  async function copy(text: string): Promise<boolean> {
    isCopied.value = hasFailed.value = false
    try {
      await copyText(text)
      isCopied.value = true
    } catch (error) {
      console.error(error)
      hasFailed.value = true
    }
    return isCopied.value
  }

  return { isCopied, hasFailed, copy }
}
