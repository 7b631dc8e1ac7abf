import { computed, ref } from 'vue'
import { isValidEmailAddress } from '@/shell/session/emailAddress'
import { checkEmail } from '../../account/checkEmail'
import { genericError } from '../../account/SignupError'
import { SignupDataStore } from '../../signupData'

const REQUIRED = 'Field is required!'

/** Back to the field that needs another look, unless the couple is already in another one. */
export function focusIfFree(id: string): void {
  // A field that is being left has not yet handed the focus on.
  setTimeout(() => {
    if (document.activeElement === document.body) document.getElementById(id)?.focus()
  })
}

/** The address typed twice; the service is asked about it when its field is left. */
export function useClassicEmail() {
  const email = ref(SignupDataStore.get('email'))
  const confirmEmail = ref('')
  const emailError = ref('')
  const confirmationEmailError = ref('')
  const isTaken = ref(false)
  const emailComplete = ref(false)

  const address = computed(() => email.value.trim())
  const isConfirmed = computed(() => address.value === confirmEmail.value.trim())
  const isValid = computed(() => isValidEmailAddress(address.value) && isConfirmed.value)

  function complain(text: string, taken = false): void {
    emailError.value = text
    isTaken.value = taken
  }

  async function checkAddress(): Promise<void> {
    if (emailComplete.value || isTaken.value) return
    const asked = address.value
    const answer = await checkEmail(asked)
    if (asked !== address.value) return
    emailComplete.value = answer === 'free'
    if (answer === 'free') return complain('')
    if (answer === 'taken') complain('This e-mail address is already in use.', true)
    else complain(genericError)
    focusIfFree('email')
  }

  function mailInput(): void {
    complain('')
    emailComplete.value = false
    confirmEmail.value = confirmationEmailError.value = ''
    SignupDataStore.set('email', address.value)
  }

  function mailBlur(): void {
    if (isValidEmailAddress(address.value)) return void checkAddress()
    complain(address.value ? 'Please add a valid e-mail.' : REQUIRED)
    if (address.value) focusIfFree('email')
  }

  function confirmationMailChanged(): void {
    confirmationEmailError.value = ''
  }

  function confirmationMailBlur(): void {
    const confirmation = confirmEmail.value.trim()
    if (!confirmation) confirmationEmailError.value = REQUIRED
    else if (confirmation !== address.value) {
      confirmationEmailError.value = 'E-mails do not match'
      focusIfFree('confirm-email')
    }
  }

  return {
    email,
    confirmEmail,
    emailError,
    confirmationEmailError,
    isTaken,
    emailComplete,
    isConfirmed,
    isValid,
    complain,
    checkAddress,
    mailInput,
    mailBlur,
    confirmationMailChanged,
    confirmationMailBlur,
  }
}
