import { computed, ref } from 'vue'
import { useAction, useHasLeft } from '@/shell/guards/useAction'
import { getString } from '../../../shell/texts'
import { currentUsage, goOn } from '../chooser/pictureUsage'
import { importPicture } from '../chooser/sendPicture'
import { wordsFor } from '../chooser/usePictureUpload'

/** Makes the server download the chosen picture, and opens the next screen. Further taps are ignored. */
export function usePictureImport(pathForItems?: string) {
  const usage = currentUsage()
  const error = ref('')
  const hasLeft = useHasLeft()

  const { run, busy } = useAction(async (address: string) => {
    error.value = ''
    try {
      const next = await importPicture(usage, address, usage.kind === 'item' ? pathForItems : undefined)
      if (!hasLeft()) goOn(usage, next)
    } catch (failure) {
      error.value = wordsFor(failure)
    }
  })

  const toast = computed(() => ({
    savingShow: busy.value,
    savingText: getString('lbl_saving'),
    errorShow: error.value !== '',
    errorText: error.value,
    onErrorButton: () => (error.value = ''),
  }))
  return { take: run, toast }
}
