import { onMounted, watch } from 'vue'
import { ConflictError } from '@/shell/failures'
import { useForm, type FormOptions } from '@/shell/forms/useForm'
import { trimmed } from '@/shell/forms/values'
import type { ClassicUserData } from '@/shell/records/classic'
import { App } from '../shell/app'
import { useUnsavedMark } from '../shell/navigation/useUnsavedMark'
import { reloadUserData } from '../shell/start/appData'
import { getString } from '../shell/texts'

/** Almost all classic forms edit a part of `App.userData`, which is reloaded before each save by default. */
type ClassicFormOptions<Values, Result> = Omit<FormOptions<Values, Result>, 'refresh'> &
  Partial<Pick<FormOptions<Values, Result>, 'refresh'>>

/**
 * `useForm` for classic screens: with texts in the page's language, and unsaved changes known to the classic router.
 */
export function useClassicForm<Values extends object, Result>({
  isDeleted,
  isTyped = () => true,
  refresh = reloadUserData,
  save,
  ...options
}: ClassicFormOptions<Values, Result> & {
  /** Whether the partner has deleted the entry that the form edits. A save then says so, and sends nothing. */
  isDeleted?: () => boolean
  /** False if the form has only suggested the unsaved changes. Leaving then does not ask about them. */
  isTyped?: (formData: Values) => boolean
}) {
  const form = useForm({
    whenFailed: getString('js_not_saved'),
    whenUnconfirmed: getString('js_not_confirmed'),
    whenReplaced: () => getString('js_changed_meanwhile'),
    refresh,
    ...options,
    async save(formData, edited) {
      if (isDeleted?.()) throw new ConflictError(getString('js_deleted_meanwhile'))
      return save(formData, edited)
    },
    asksBeforeLeaving: false,
  })
  if (options.asksBeforeLeaving === false) return form

  const mark = useUnsavedMark()
  const hasUnsavedWork = () => form.unsavedChanges && isTyped(form.formData)
  watch([form.formData, hasUnsavedWork], () => mark(hasUnsavedWork()), { flush: 'sync' })
  // A form can open with unsaved changes. The router resets marks that were set before the screen was shown.
  onMounted(() => hasUnsavedWork() && mark(true))
  return form
}

type RecordFields<Name extends keyof ClassicUserData> = Pick<ClassicUserData, Name>

interface ScreenOptions<Name extends keyof ClassicUserData> extends Omit<
  ClassicFormOptions<RecordFields<Name>, void>,
  'saved' | 'save'
> {
  /** The fields of `App.userData` that the form edits. */
  formProperties: Name[]
  /** Can return fields as the server has stored them. The others are copied from the form, trimmed. */
  save: (
    formData: RecordFields<Name>,
    edited: Partial<RecordFields<Name>>,
  ) => Promise<Partial<ClassicUserData> | void>
}

/** A classic form for fields of `App.userData`, which it updates after a save, even if the screen was closed. */
export function useFormScreen<Name extends keyof ClassicUserData>({
  formProperties,
  save,
  ...options
}: ScreenOptions<Name>) {
  return useClassicForm<RecordFields<Name>, void>({
    saved: () =>
      Object.fromEntries(formProperties.map((name) => [name, App.userData[name]])) as RecordFields<Name>,
    async save(formData, edited) {
      const stored = await save(formData, edited)
      Object.assign(App.userData, trimmed(edited), stored)
    },
    ...options,
  })
}
