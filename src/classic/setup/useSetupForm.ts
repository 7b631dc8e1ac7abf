import { computed, nextTick, reactive, ref, watch, type Ref } from 'vue'
import { tapHasLanded } from '../forms/tapHasLanded'
import { router } from '../shell/navigation/router'
import { getString } from '../shell/texts'
import { keepAnswers, takeAnswers } from './answers'
import { invalidFields, isValid, messageOf, type CheckedField } from './rules'
import { signupBody } from './signupBody'
import { checkSampleRegistry, nextStep, saveSetupState } from './steps'
import { useAddressCheck } from './useAddressCheck'
import { useSignup } from './useSignup'

/** The server's placeholder for an unknown name. */
const madeUpNames = {
  names1: /^\s*(wishvale user|user name)\s*$/i,
  names2: /^\s*(wishvale user|partner name)\s*$/i,
}

/** The first step of the set-up: its answers, their checks and the navigation. */
export function useSetupForm(form: Ref<HTMLElement | null>) {
  const answers = reactive(takeAnswers())
  const marked = ref(new Set<CheckedField>())
  const address = useAddressCheck(answers)
  const { signUp, ...saving } = useSignup()
  /** Continue was pressed while the URL was being checked. */
  let isWaiting = false

  const submitNextStep = computed(() => nextStep(answers) === undefined)
  const errorOf = (field: CheckedField) => (marked.value.has(field) ? messageOf(field) : undefined)

  async function leave(field: CheckedField): Promise<void> {
    await tapHasLanded()
    if (isValid(field, answers[field])) marked.value.delete(field)
    else marked.value.add(field)
  }

  function submit(): void {
    const step = nextStep(answers)
    if (!step) return void signUp(signupBody('registry', answers))
    saveSetupState(answers)
    router.gotoHash(step)
  }

  async function complain([first]: CheckedField[]): Promise<void> {
    saving.submitError.value = first ? messageOf(first) : getString('msg_sorry_url_used')
    await nextTick()
    const field = form.value?.querySelector<HTMLElement>(`[name="${first ?? 'path'}"]`)
    field?.focus({ preventScroll: true })
    // The button and the message cover the lower part of the page.
    field?.scrollIntoView({ block: 'center' })
  }

  function validateAndSubmit(): void {
    if (saving.isSubmitting.value || saving.isSaved.value) return
    saving.clearErrors()
    const invalid = invalidFields(answers)
    marked.value = new Set(invalid)
    if (invalid.length || address.state.blockSubmitHashInvalid) void complain(invalid)
    else if (address.state.blockSubmitHashLoading) isWaiting = true
    else submit()
  }

  function goToPhotos(): void {
    saveSetupState(answers)
    router.gotoHash('setup/setup_photo')
  }

  watch(() => router.argument, checkSampleRegistry, { immediate: true })
  watch(
    () => [answers.names1, answers.names2],
    () => {
      for (const field of ['names1', 'names2'] as const) {
        if (!madeUpNames[field].test(answers[field])) continue
        answers[field] = ''
        marked.value.add(field)
      }
    },
    // Waits for rendering, because otherwise the field would not be cleared.
    { immediate: true, flush: 'post' },
  )
  watch(answers, () => {
    keepAnswers(answers)
    isWaiting = false
    saving.clearErrors()
    for (const field of marked.value) if (isValid(field, answers[field])) marked.value.delete(field)
  })
  watch(
    () => address.state.blockSubmitHashLoading,
    (isChecking) => {
      if (isChecking || !isWaiting) return
      isWaiting = false
      validateAndSubmit()
    },
  )

  return {
    answers,
    address,
    toast: saving.toast,
    submitNextStep,
    errorOf,
    leave,
    validateAndSubmit,
    goToPhotos,
  }
}
