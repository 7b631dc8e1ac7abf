import { computed, onScopeDispose, reactive, ref, watch } from 'vue'
import type { FormState } from '@/shell/forms/useForm'
import { useAction, useHasLeft } from '@/shell/guards/useAction'
import { router } from '../shell/navigation/router'
import { getString } from '../shell/texts'
import { confirm } from '../shell/tools/confirm'
import { toastOf, useClassicSaving } from './useClassicSaving'

type EndingForm = FormState & Parameters<typeof toastOf>[0] & { formData: object }

interface EndingOptions {
  /** Closes the screen after a save or a deletion. */
  leave: () => void
  /** How long "saved" is shown first, in milliseconds. */
  readingTime?: number
  /** The confirmation before a deletion. */
  question?: string
}

/**
 * For a form whose screen closes after a save or a deletion. While one of them runs, and after it has succeeded, both
 * are disabled. Pass `finish` as the form's `onSaved`; see `DeletableFormTile`.
 */
export function useFormEnding(form: EndingForm, { leave, readingTime = 0, question }: EndingOptions) {
  const deletion = useClassicSaving()
  const hasLeft = useHasLeft()
  const isClosed = new Promise<void>((resolve) => onScopeDispose(resolve))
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

  async function finish(): Promise<void> {
    isOver.value = true
    const { hash } = router
    if (readingTime) await new Promise((resolve) => setTimeout(resolve, readingTime))
    // The next screen can still be loading.
    if (!hasLeft() && router.hash === hash) leave()
    // The form is not used again.
    await isClosed
  }

  const { run: remove } = useAction(async (send: () => Promise<unknown>) => {
    const isAgreed = await confirm(question ?? `${getString('delete_item')}?`)
    if (!isAgreed || hasLeft() || isResting.value) return
    form.clearErrors()
    if (!(await deletion.submit(send))) return
    // The unsaved changes were deleted, too.
    router.setDirty(false)
    await finish()
  })

  function save(press: Event): void {
    if (isResting.value) return
    deletion.clearMessages()
    void form.submit(press)
  }

  watch(form.formData, deletion.clearMessages)
  return reactive({ isResting, toast, finish, remove, save })
}

export type FormEnding = ReturnType<typeof useFormEnding>
