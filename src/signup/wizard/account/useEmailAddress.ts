import { computed, onMounted, onScopeDispose, ref } from 'vue'
import { isValidEmailAddress } from '@/shell/session/emailAddress'
import { checkEmail } from '../../account/checkEmail'
import { genericError } from '../../account/SignupError'
import { SignupDataStore } from '../../signupData'

const TYPING_PAUSE = 1000
const REQUIRED = 'Field is required!'

/** The address typed twice, and whether the service takes it for a new account. */
export function useEmailAddress() {
  const email = ref(SignupDataStore.get('email'))
  const confirmEmail = ref('')
  const emailError = ref('')
  const confirmationEmailError = ref('')
  const isTaken = ref(false)
  /** The service has said that the current address is free. */
  const emailComplete = ref(false)
  let pause: ReturnType<typeof setTimeout> | undefined

  const address = computed(() => email.value.trim())
  const emailIsValid = computed(() => isValidEmailAddress(address.value))
  const isConfirmed = computed(() => address.value === confirmEmail.value.trim())

  function complain(text: string, taken = false): void {
    emailError.value = text
    isTaken.value = taken
  }

  async function mailCheckTaken(): Promise<void> {
    clearTimeout(pause)
    const asked = address.value
    const answer = await checkEmail(asked)
    if (asked !== address.value) return
    emailComplete.value = answer === 'free'
    if (answer === 'free') complain('')
    else if (answer === 'unknown') complain(genericError)
    else complain('This e-mail address is already in use.', true)
  }

  function mailInput(): void {
    clearTimeout(pause)
    emailComplete.value = false
    SignupDataStore.set('email', emailIsValid.value ? address.value : '')
    if (!address.value) return complain(REQUIRED)
    complain('')
    confirmEmail.value = confirmationEmailError.value = ''
    if (emailIsValid.value) pause = setTimeout(() => void mailCheckTaken(), TYPING_PAUSE)
  }

  function mailBlur(): void {
    if (!emailIsValid.value) complain('Please enter a valid email address')
    else void mailCheckTaken()
  }

  function confirmationMailChanged(): void {
    confirmationEmailError.value = confirmEmail.value.trim() ? '' : REQUIRED
  }

  function confirmationMailBlur(): void {
    const problem = isConfirmed.value ? '' : 'E-mails do not match.'
    confirmationEmailError.value = confirmEmail.value.trim() ? problem : REQUIRED
  }

  onMounted(() => {
    if (emailIsValid.value) void mailCheckTaken()
  })
  onScopeDispose(() => clearTimeout(pause))

  return {
    email,
    confirmEmail,
    emailError,
    confirmationEmailError,
    isTaken,
    emailIsValid,
    emailComplete,
    isConfirmed,
    complain,
    mailCheckTaken,
    mailInput,
    mailBlur,
    confirmationMailChanged,
    confirmationMailBlur,
  }
}
