import { nextTick, ref } from 'vue'
import { getSocialShareString } from '../../shell/sharing/socialSharing'

/** When the first letter of a caption is typed, the page's URL and hashtags are added after the cursor. */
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
