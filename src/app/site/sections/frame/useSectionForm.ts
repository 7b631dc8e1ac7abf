import { toValue, watch, type MaybeRefOrGetter, type Ref } from 'vue'
import { statusOf } from '@/shell/failures'
import { useForm, type FormOptions } from '@/shell/forms/useForm'
import { STANDARD_ERROR } from '@/ui/status/failureTexts'
import { useDetailStore } from '../../../store/detail'
import { useSiteModulesStore } from '../../../store/site_modules'
import { useSitePage } from '../../shared/sitePage'

/** The status of a refusal that names invalid fields. */
const INVALID = 422

interface SectionFormOptions<Values, Result> extends Omit<FormOptions<Values, Result>, 'refresh'> {
  /** By default the sections and the wedding's details are reloaded before each save. */
  refresh?: FormOptions<Values, Result>['refresh']
  /** The text before " changes saved" in the success message. */
  friendlyName: MaybeRefOrGetter<string>
}

/** The page shows the date and the places from both. */
const reloadContents = () => Promise.all([useSiteModulesStore().loadAnew(), useDetailStore().loadAnew()])

/**
 * The form of a `SectionDialog`. It shows the saved values whenever the dialog opens. A save closes the dialog and
 * shows a message; after an error it stays open with the typed text.
 */
export function useSectionForm<Values extends object, Result>(
  open: Ref<boolean | undefined>,
  { friendlyName, refresh = reloadContents, onSaved, ...options }: SectionFormOptions<Values, Result>,
) {
  const page = useSitePage()
  const form = useForm<Values, Result>({
    whenFailed: STANDARD_ERROR,
    // Only what is wrong with the typed values is meant for the couple.
    explain: (error) => (statusOf(error) === INVALID ? undefined : STANDARD_ERROR),
    savesUnchanged: true,
    refresh,
    ...options,
    onSaved(result, sent) {
      open.value = false
      page.showSaved(toValue(friendlyName))
      return onSaved?.(result, sent)
    },
  })

  watch(open, (isOpen) => {
    if (isOpen) page.forgetNews()
    if (!form.isSubmitting) form.reset()
  })
  watch(
    () => form.isSubmitting,
    (isSubmitting) => {
      if (isSubmitting) return page.forgetNews()
      if (open.value) return
      // The dialog was closed while it saved.
      if (form.serverError) page.showError(form.serverError)
      form.reset()
    },
  )
  return form
}
