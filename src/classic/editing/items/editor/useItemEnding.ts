import { computed, reactive, ref, watch } from 'vue'
import type { FormState } from '@/shell/forms/useForm'
import { useAction, useHasLeft } from '@/shell/guards/useAction'
import { toastOf, useClassicSaving } from '../../../forms/useClassicSaving'
import { router } from '../../../shell/navigation/router'
import { getString } from '../../../shell/texts'
import { confirm } from '../../../shell/tools/confirm'

/** How long "saved" can be read before the list comes back. */
const READING_TIME = 500

type ItemForm = FormState & Parameters<typeof toastOf>[0] & { formData: object }

/**
 * Saving or deleting an item ends its screen. Once one of them is sent, both wait until it has failed; after a
 * success nothing more can be typed or sent until the list is back.
 */
export function useItemEnding(form: ItemForm) {
  const deletion = useClassicSaving()
  const hasLeft = useHasLeft()
  const isOver = ref(false)
  const isResting = computed(() => form.isSubmitting || deletion.isSubmitting.value || isOver.value)
  const deletionToast = computed(() => ({
    ...deletion.toast.value,
    savingText: getString('lbl_deleting'),
    savedText: getString('lbl_deleted'),
  }))
  const hasNewsOfDeletion = computed(
    () => deletion.isSubmitting.value || deletion.isSaved.value || deletion.serverError.value !== '',
  )
  const toast = computed(() => (hasNewsOfDeletion.value ? deletionToast.value : toastOf(form)))

  /** For the form's `onSaved`. */
  async function finish(): Promise<void> {
    isOver.value = true
    await new Promise((resolve) => setTimeout(resolve, READING_TIME))
    if (!hasLeft()) router.replaceHash('edit/regitems')
  }

  const { run: remove } = useAction(async (send: () => Promise<unknown>) => {
    const isAgreed = await confirm(`${getString('delete_item')}?`)
    if (!isAgreed || hasLeft() || isResting.value) return
    form.clearErrors()
    if (await deletion.submit(send)) await finish()
  })

  function save(press: Event): void {
    if (isResting.value) return
    deletion.clearMessages()
    void form.submit(press)
  }

  watch(form.formData, deletion.clearMessages)
  return reactive({ isResting, toast, finish, remove, save })
}

export type ItemEnding = ReturnType<typeof useItemEnding>
