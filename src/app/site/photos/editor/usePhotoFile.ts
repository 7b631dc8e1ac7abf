import { STANDARD_ERROR } from '@/ui/status/failureTexts'
import { refAutoReset } from '@vueuse/core'
import { MAX_UPLOAD_BYTES } from '@/shell/appConstants'

const MESSAGE_STAYS = 8000

/** The size limit for a file input for photos, with an error message that disappears by itself. */
export function usePhotoFile(take: (file: File) => unknown) {
  const error = refAutoReset('', MESSAGE_STAYS)

  function fileInputUpdated({ target }: Event): void {
    const input = target as HTMLInputElement
    const file = input.files?.[0]
    // Otherwise choosing the same file again would not trigger a change event.
    input.value = ''
    error.value = ''
    if (!file) return
    if (file.size > MAX_UPLOAD_BYTES) error.value = 'Please upload an image under 5MB.'
    else take(file)
  }

  return { error, fileInputUpdated, showError: (text = STANDARD_ERROR) => void (error.value = text) }
}
