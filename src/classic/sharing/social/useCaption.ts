import { nextTick, ref } from 'vue'
import { getSocialShareString } from '../../shell/sharing/socialSharing'

/** A caption that gets the page's address and hashtags behind its first letter, once; the caret stays before them. */
export function useCaption(field: () => HTMLTextAreaElement | null | undefined) {
  const message = ref('')
  let isChanged = false

  async function change(text: string): Promise<void> {
    const link = getSocialShareString()
    const isComplete = isChanged || text.includes(link)
    isChanged = true
    message.value = isComplete ? text : `${text}\n${link}`
    if (isComplete) return
    await nextTick()
    field()?.setSelectionRange(text.length, text.length)
  }

  return { message, change }
}
