import { computed, reactive, ref, watch } from 'vue'
import { SignupDataStore } from '../signupData'
import { legalFirstNameError, legalLastNameError } from './legalNames'
import { plainName } from './plainName'

const checks = { legal_first_name: legalFirstNameError, legal_last_name: legalLastNameError }

/** One of the two fields of the legal name. `validate` shows its error, which disappears once the name is valid. */
export function useLegalName(field: keyof typeof checks) {
  const typed = ref(SignupDataStore.get(field))
  const error = ref('')
  const isValid = computed(() => !checks[field](typed.value))
  watch(isValid, (isNow) => isNow && (error.value = ''))

  return reactive({
    typed,
    error,
    isValid,
    validate: () => void (error.value = checks[field](typed.value)),
    keep: () => SignupDataStore.set(field, plainName(typed.value)),
  })
}
