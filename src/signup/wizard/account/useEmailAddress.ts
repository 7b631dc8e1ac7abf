import { onMounted, onScopeDispose } from 'vue'
import { useTypedAddress } from '../../account/useTypedAddress'
import { SignupDataStore } from '../../signupData'

const TYPING_PAUSE = 1000
const REQUIRED = 'Field is required!'

/** The address typed twice; the service is asked about it when the couple pauses or leaves its field. */
export function useEmailAddress() {
  const typed = useTypedAddress()
  const { address, confirmEmail, confirmationEmailError, emailComplete, emailIsValid, complain } = typed
  let pause: ReturnType<typeof setTimeout> | undefined

  function mailCheckTaken(): Promise<boolean> {
    clearTimeout(pause)
    return typed.askService()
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
    const problem = typed.isConfirmed.value ? '' : 'E-mails do not match.'
    confirmationEmailError.value = confirmEmail.value.trim() ? problem : REQUIRED
  }

  onMounted(() => {
    if (emailIsValid.value) void mailCheckTaken()
  })
  onScopeDispose(() => clearTimeout(pause))

  return {
    ...typed,
    mailCheckTaken,
    mailInput,
    mailBlur,
    confirmationMailChanged,
    confirmationMailBlur,
  }
}
