import { computed, nextTick, reactive, ref, shallowRef } from 'vue'
import { useAction, useHasLeft } from '../guards/useAction'
import { focusFirstError } from './focusFirstError'
import { useUnsavedWork } from './unsavedWork'
import { useFormData, type DataOptions } from './useFormData'
import { CalledOffError, useSaving, type SavingOptions } from './useSaving'
import { isSame, setValueAt, trimmed, valueAt, type FieldPath, type FieldValue } from './values'

/** The message for each invalid field, or `true` to mark the field without a message. */
export type FormErrors<Values> = Partial<Record<FieldPath<Values>, string | boolean>>

export { NOTHING_TO_REFRESH } from './useFormData'

export interface FormOptions<Values, Result> extends SavingOptions, DataOptions<Values> {
  /** Runs at every change: marks invalid fields and disables Save. */
  check?: (formData: Values) => FormErrors<Values>
  /** Runs when Save is pressed: marks invalid fields until they are corrected, and focuses the first. */
  checkOnSubmit?: (formData: Values) => FormErrors<Values>
  /** `checkOnSubmit` marks a field only until it is changed, and marks no other field before the next Save. */
  marksUntilChanged?: boolean
  /**
   * Gets a copy of the typed values, which count as saved unless it throws, and of these the ones that were edited. Send
   * only the edited fields, or the others as the server has sent them: what the form shows can be shortened, formatted or
   * a default.
   */
  save: (formData: Values, edited: Partial<Values>) => Promise<Result>
  /** Runs after a successful save, for example to close a dialog. Not called once the screen is closed. */
  onSaved?: (result: Result, sent: Values) => unknown
  /** The fields that the server has rejected; each stays marked until it is changed. */
  refusedFields?: (error: unknown) => FormErrors<Values> | undefined
  /** By default, leading and trailing spaces are no change, nor is an empty string in place of null. */
  isChanged?: (formData: Values, saved: Values) => boolean
  /** Enables Save on an unchanged form, too. */
  savesUnchanged?: boolean
  /** False to discard unsaved changes without a question. */
  asksBeforeLeaving?: boolean
}

/** The part of a form that `FormFrame` and `FormTile` need. */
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
 * State and behaviour of a form. Do not destructure it: its properties are reactive, but not refs.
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
  const { formData, base, startSave, reload, reset: refill } = useFormData(options, onEdit)
  const hasLeft = useHasLeft()

  /** Closing the screen can take a moment. Another press of Save would add a new entry twice. */
  const { run: finish, busy: isFinishing } = useAction(async (result: Result, sent: Values) =>
    options.onSaved?.(result, sent),
  )

  const unsavedChanges = computed(() => isChanged(formData, base.value))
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
    () => isSubmitting.value || isFinishing.value || hasNothingToSave.value || wrongNow.value.length > 0,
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

  /** Returns whether the form was saved and its screen is still open. */
  async function submit(press?: Event): Promise<boolean> {
    if (isSubmitting.value || isFinishing.value || hasNothingToSave.value) return false
    const element = (press?.target instanceof Element && press.target.closest('form')) || document
    forgetErrors()
    const isDone = isValid(formData) && (await send())
    if (Object.keys(errors.value).length > 0) await focusFirstError(element)
    return isDone
  }

  /** Marks the invalid fields, if there are any. */
  function isValid(values: Values): boolean {
    const wrong = wrongOnes(checkOnSubmit?.(values))
    rejectedValues.value = new Map(wrong.map(([path]) => [path, valueAt(values, path)]))
    wasRejected.value = wrong.length + wrongOnes(check?.(values)).length > 0
    return !wasRejected.value
  }

  async function send(): Promise<boolean> {
    let started!: ReturnType<typeof startSave>
    let result!: Result
    const isDone = await saving.submit(async () => {
      await options.refresh()
      // `saved` can read props, which follow a store only after rendering.
      await nextTick()
      started = startSave()
      // The partner's changes may not be compatible with what was typed here.
      if (!isValid(started.sent)) throw new CalledOffError()
      try {
        result = await started.send(options.save)
      } catch (error) {
        refusal.value = { sent: started.sent, fields: options.refusedFields?.(error) }
        throw error
      }
    })
    if (!isDone) return false
    started.settle()
    await finish(result, started.sent)
    await nextTick()
    // A form that has closed needs no reload.
    if (!hasLeft()) void reload()
    return true
  }

  /**
   * For what is saved beside the form, such as a photo: reloads the saved values, and starts `save` unless the typed ones
   * would replace what the partner has changed. Then it only says so, and the next call starts it. `save` reports its
   * errors itself.
   */
  function submitBeside(
    save: (formData: Values, edited: Partial<Values>) => Promise<unknown>,
    refresh = options.refresh,
  ) {
    return saving.submit(async () => {
      await refresh()
      await nextTick()
      void startSave().sendBeside(save)
    })
  }

  /** Restores the saved values, for Cancel, a dialog that opens again, or a form that becomes empty again. */
  function reset(): void {
    refill()
    forgetErrors()
    clearErrors()
  }

  /** Continues with what was typed in an earlier form, which has shown the saved values `known`. */
  function resume(known: Values, typed: Values): void {
    refill(known, typed)
    onEdit()
  }

  /** Binds a field to the form: `<TextField v-bind="form.field('address.city')" label="City" />`. */
  function field<Path extends FieldPath<Values>>(path: Path) {
    return {
      name: path,
      error: errors.value[path],
      modelValue: valueAt(formData, path) as FieldValue<Values, Path>,
      'onUpdate:modelValue': (value: unknown) => setValueAt(formData, path, value),
    }
  }

  if (asksBeforeLeaving) useUnsavedWork(() => unsavedChanges.value, { isSaving: () => isSubmitting.value })

  const state = reactive({
    isSubmitting,
    isSaved,
    serverError,
    submitError,
    unsavedChanges,
    submitDisabled,
    errors,
  })
  return Object.assign(state, { formData, field, submit, submitBeside, reset, resume, clearErrors })
}

export type Form<Values extends object> = ReturnType<typeof useForm<Values, unknown>>
