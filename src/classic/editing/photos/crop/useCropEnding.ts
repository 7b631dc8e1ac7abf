import { computed, ref, toValue, type MaybeRef } from 'vue'
import { useAction, useHasLeft } from '@/shell/guards/useAction'
import { useClassicSaving } from '../../../forms/useClassicSaving'
import { router } from '../../../shell/navigation/router'
import { useUnsavedMark } from '../../../shell/navigation/useUnsavedMark'
import { getString, type TextKey } from '../../../shell/texts'
import { confirm } from '../../../shell/tools/confirm'

/** Opens the next screen after a picture was cropped or deleted. */
export function useCropEnding(doneHash: MaybeRef<string>) {
  const { submit, toast } = useClassicSaving()
  const markUnsaved = useUnsavedMark()
  const hasLeft = useHasLeft()
  const savingText = ref('')

  async function finish(text: TextKey, send: () => Promise<unknown>): Promise<void> {
    savingText.value = getString(text)
    if (!(await submit(send))) return
    markUnsaved(false)
    router.replaceHash(toValue(doneHash))
  }

  const { run: remove } = useAction(async (send: () => Promise<unknown>) => {
    const isAgreed = await confirm(getString('js_delete_photo_dialog'))
    if (isAgreed && !hasLeft()) await finish('lbl_deleting', send)
  })

  return {
    save: (send: () => Promise<unknown>) => finish('lbl_saving', send),
    remove,
    markUnsaved,
    /** The props of `CropStage`. */
    status: computed(() => ({ toast: toast.value, savingText: savingText.value })),
  }
}
