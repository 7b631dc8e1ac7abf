import { computed, ref, watch, type Ref } from 'vue'
import { App } from '../shell/app'
import { router } from '../shell/navigation/router'
import { getString } from '../shell/texts'
import { useSaving } from './useSaving'

/** Field name to its message, or to `true` where a mark is enough, for every invalid field. */
type FormErrors<Form> = Partial<Record<keyof Form, string | true>>

interface FormOptions<Form> {
  /** The edited values by field name; make it `reactive`. */
  formData: Form
  /** Names of the fields that the couple's record holds too. */
  formProperties: (keyof Form & string)[]
  check?: (formData: Form) => FormErrors<Form>
}

const trimmed = (value: unknown) => (typeof value === 'string' ? value.trim() : value)

/** The record mixes numbers, flags and their texts: "05" is the same as 5, and nothing the same as 0. */
export function isChanged(typed: unknown, stored: unknown): boolean {
  if (stored === undefined) return false
  if (stored === null) return true
  const text = String(typeof typed === 'boolean' ? Number(typed) : (typed ?? '')).trim()
  return typeof stored === 'string' ? text !== stored : Number(text) !== Number(stored)
}

/** What every form of the classic pages does alike: checks, unsaved changes, saving, the couple's record. */
export function useFormScreen<Form extends object>({ formData, formProperties, check }: FormOptions<Form>) {
  const saving = useSaving()
  const errors = ref({}) as Ref<FormErrors<Form>>
  const record = () => App.userData as unknown as Record<string, unknown>

  const unsavedChanges = computed(() =>
    formProperties.some((name) => isChanged(formData[name], record()[name])),
  )
  const submitDisabled = computed(
    () => saving.isSubmitting.value || !unsavedChanges.value || Object.keys(errors.value).length > 0,
  )

  const guardChanges = () => router.setDirty(unsavedChanges.value, getString('spa_save_section_dialog'))

  function findErrors(): boolean {
    errors.value = check?.(formData) ?? {}
    return Object.keys(errors.value).length > 0
  }

  watch(
    () => ({ ...formData }),
    () => {
      findErrors()
      guardChanges()
    },
  )

  /**
   * Checks the form and sends it unless that is going on already. What was saved becomes part of the couple's
   * record; throw a `RefusedError` with the service's words when it has not taken the form.
   */
  async function submit(send: () => Promise<unknown>): Promise<boolean> {
    if (findErrors()) return false
    const sent = { ...formData }
    if (!(await saving.submit(send))) return false
    for (const name of formProperties) record()[name] = trimmed(sent[name])
    guardChanges()
    return true
  }

  return { ...saving, formData, errors, unsavedChanges, submitDisabled, submit }
}
