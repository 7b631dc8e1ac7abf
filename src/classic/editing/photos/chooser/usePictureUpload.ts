import { computed, onScopeDispose, reactive } from 'vue'
import { showAlert } from '@/platform/dialogs'
import { isSurelyRefused, UnconfirmedError } from '@/shell/failures'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'
import { getString } from '../../../shell/texts'
import { goOn, type PictureUsage } from './pictureUsage'
import { uploadPicture } from './sendPicture'

const TOO_LARGE = 5 * 1024 * 1024
const PICTURE_NAME = /\.(jpe?g|gif|png)$/i

/** The error messages for failed uploads. */
export function wordsFor(error: unknown): string {
  console.error(error)
  return getString(error instanceof UnconfirmedError ? 'js_not_confirmed' : 'lbl_error_try_again')
}

/** Uploads one file at a time and opens the next screen. Closing the screen cancels the upload. */
export function usePictureUpload(usage: PictureUsage, startError = '') {
  const state = reactive({ isUploading: false, progress: 0, error: startError })
  const { latest, forget } = useLatest()
  let request: AbortController | undefined

  function cancel(): void {
    forget()
    request?.abort()
    state.isUploading = false
  }

  async function upload(file: File): Promise<void> {
    if (state.isUploading) return
    if (!PICTURE_NAME.test(file.name)) return showAlert(getString('msg_upload_file_incompatible'))
    if (file.size >= TOO_LARGE) return showAlert(getString('spa_image_5mb_limit'))
    Object.assign(state, { isUploading: true, progress: 0, error: '' })
    request = new AbortController()
    const sending = uploadPicture(usage, file, {
      signal: request.signal,
      onUploadProgress: ({ loaded, total = loaded }) =>
        (state.progress = total ? Math.floor((loaded / total) * 100) : 0),
    })
    try {
      const next = await latest(sending)
      if (next === OUTDATED) return
      goOn(usage, next)
    } catch (error) {
      // The size and the name were checked before, so the server could not read the picture.
      state.error = isSurelyRefused(error) ? getString('msg_upload_file_incompatible') : wordsFor(error)
    }
    state.isUploading = false
  }

  const toast = computed(() => ({
    savingShow: state.isUploading,
    savingProgress: state.progress,
    savingText: getString(state.progress < 100 ? 'lbl_uploading' : 'lbl_processing'),
    savingButtonText: getString('btn_cancel'),
    onSavingButton: cancel,
    errorShow: state.error !== '',
    errorText: state.error,
    onErrorButton: () => (state.error = ''),
  }))

  onScopeDispose(() => request?.abort())
  return { state, upload, toast }
}
