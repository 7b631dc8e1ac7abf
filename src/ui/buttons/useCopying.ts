import { refAutoReset } from '@vueuse/core'
import { copyText } from '@/platform/clipboard'

const FAILURE_SHOWN_FOR = 3_000

/** Copying to the clipboard, and for `shownFor` milliseconds that it went well. */
export function useCopying(shownFor: number) {
  const isCopied = refAutoReset(false, shownFor)
  const hasFailed = refAutoReset(false, FAILURE_SHOWN_FOR)

  /** Phones allow the write only inside the tap: wait for nothing before it. Never fails. */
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
