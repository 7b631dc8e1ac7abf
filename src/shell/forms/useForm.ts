import { computed, reactive, ref, shallowRef } from 'vue'
import { focusFirstError } from './focusFirstError'
import { useUnsavedWork } from './unsavedWork'
import { useFormData } from './useFormData'
import { useSaving, type SavingOptions } from './useSaving'
import { isSame, setValueAt, trimmed, valueAt, type FieldPath, type FieldValue } from './values'

/** For each wrong field its message, or `true` where a mark is enough. */
export type FormErrors<Values> = Partial<Record<FieldPath<Values>, string | boolean>>

export interface FormOptions<Values, Result> extends SavingOptions {
  /** What the service holds, or the start values of something new. It is followed, and never written to. */
  saved: () => Values
  /** Made at every change: marks the fields and keeps Save off. */
  check?: (formData: Values) => FormErrors<Values>
  /** Made when Save is pressed: marks the fields until they are mended, and goes to the first. */
  checkOnSubmit?: (formData: Values) => FormErrors<Values>
  /** The marks of `checkOnSubmit` go as soon as their field is changed, and no new ones come before the next Save. */
  marksUntilChanged?: boolean
  /** Gets a copy of the values as typed. They count as saved unless it throws. */
  save: (formData: Values) => Promise<Result>
  /** What follows a save on the screen: closing a dialog, going on. Never runs once the screen is closed. */
  onSaved?: (result: Result, sent: Values) => unknown
  /** The fields that a refusal is about; each stays marked until it is changed. */
  refusedFields?: (error: unknown) => FormErrors<Values> | undefined
  /** Unless given, blanks around a text and nothing in place of an empty text are no change. */
  isChanged?: (formData: Values, saved: Values) => boolean
  /** Save works on the untouched form too. */
  savesUnchanged?: boolean
  /** False where leaving may lose what was typed without a question. */
  asksBeforeLeaving?: boolean
}

/** What `FormFrame` and `FormTile` need of a form. */
export interface FormState {
  isSubmitting: boolean
  isSaved: boolean
  serverError: string
  submitDisabled: boolean
  submit: (press?: Event) => Promise<boolean>
}

type Found = Record<string, string | boolean | undefined>
const wrongOnes = (found: Found = {}) => Object.entries(found).filter(([, error]) => error)
const differs = (one: unknown, other: unknown) => !isSame(trimmed(one), trimmed(other))

/**
 * Everything of a form but its fields. Keep it whole, as `form`: its parts are no refs.
 *
 *     const form = useForm({ saved: () => ({ city: place.city }), check, save: place.save })
 *     <FormTile :form="form"><TextField v-bind="form.field('city')" label="City" /></FormTile>
 */
export function useForm<Values extends object, Result>(options: FormOptions<Values, Result>) {
  const { check, checkOnSubmit, isChanged = differs, savesUnchanged, asksBeforeLeaving = true } = options
  const saving = useSaving(options)
  const { isSubmitting, isSaved, serverError, submitError, clearErrors } = saving
  const isEdited = ref(false)
  const wasRejected = ref(false)
  const rejectedValues = shallowRef(new Map<string, unknown>())
  const refusal = shallowRef<{ sent: Values; fields?: Found }>()
  const { formData, savedData, beginSave, reset: refill } = useFormData(options.saved, onEdit)

  const unsavedChanges = computed(() => isChanged(formData, savedData.value))
  const hasNothingToSave = computed(() => !savesUnchanged && !unsavedChanges.value)
  const wrongNow = computed(() => wrongOnes(check?.(formData)))
  const wrongOnSubmit = computed(() => wrongOnes(checkOnSubmit?.(formData)))
  const stillRefused = computed(() => {
    const { sent = {}, fields } = refusal.value ?? {}
    return wrongOnes(fields).filter(([path]) => isSame(valueAt(sent, path), valueAt(formData, path)))
  })
  const errors = computed<Found>(() =>
    Object.fromEntries([
      ...stillRefused.value,
      ...(wasRejected.value ? wrongOnSubmit.value.filter(staysMarked) : []),
      ...(wasRejected.value || isEdited.value ? wrongNow.value : []),
    ]),
  )
  const submitDisabled = computed(
    () => isSubmitting.value || hasNothingToSave.value || wrongNow.value.length > 0,
  )

  function staysMarked([path]: [string, unknown]): boolean {
    if (!options.marksUntilChanged) return true
    return rejectedValues.value.has(path) && isSame(rejectedValues.value.get(path), valueAt(formData, path))
  }

  function onEdit(): void {
    isEdited.value = true
    saving.clearMessages()
  }

  function forgetErrors(): void {
    isEdited.value = wasRejected.value = false
    refusal.value = undefined
  }

  /** Says whether the form was saved and is still on the screen. */
  async function submit(press?: Event): Promise<boolean> {
    if (isSubmitting.value || hasNothingToSave.value) return false
    const element = (press?.target instanceof Element && press.target.closest('form')) || document
    forgetErrors()
    wasRejected.value = wrongNow.value.length + wrongOnSubmit.value.length > 0
    rejectedValues.value = new Map(wrongOnSubmit.value.map(([path]) => [path, valueAt(formData, path)]))
    const isDone = !wasRejected.value && (await send())
    if (Object.keys(errors.value).length > 0) await focusFirstError(element)
    return isDone
  }

  async function send(): Promise<boolean> {
    const { sent, settle } = beginSave()
    let result!: Result
    const isDone = await saving.submit(async () => {
      try {
        result = await options.save(sent)
        settle()
      } catch (error) {
        refusal.value = { sent, fields: options.refusedFields?.(error) }
        throw error
      }
    })
    if (isDone) await options.onSaved?.(result, sent)
    return isDone
  }

  /** Back to what is saved, for Cancel, a dialog that opens anew, or a form that starts empty again. */
  function reset(): void {
    refill()
    forgetErrors()
    clearErrors()
  }

  /** Ties a field to the form: `<TextField v-bind="form.field('address.city')" label="City" />`. */
  function field<Path extends FieldPath<Values>>(path: Path) {
    return {
      name: path,
      error: errors.value[path],
      modelValue: valueAt(formData, path) as FieldValue<Values, Path>,
      'onUpdate:modelValue': (value: unknown) => setValueAt(formData, path, value),
    }
  }

  if (asksBeforeLeaving) useUnsavedWork(() => unsavedChanges.value)

  const state = reactive({
    isSubmitting,
    isSaved,
    serverError,
    submitError,
    unsavedChanges,
    submitDisabled,
    errors,
  })
  return Object.assign(state, { formData, field, submit, reset, clearErrors })
}

export type Form<Values extends object> = ReturnType<typeof useForm<Values, unknown>>
