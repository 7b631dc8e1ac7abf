import { useTimeoutFn } from '@vueuse/core'
import { onMounted } from 'vue'
import { useTypedAddress } from '../../account/useTypedAddress'
import { SignupDataStore } from '../../signupData'

const TYPING_PAUSE = 1000
const REQUIRED = 'Field is required!'

/** The e-mail address and its confirmation. The server checks the address when the couple pauses or leaves the field. */
export function useEmailAddress() {
  const typed = useTypedAddress()
  const { address, confirmEmail, confirmationEmailError, emailComplete, emailIsValid, complain } = typed
  const pause = useTimeoutFn(mailCheckTaken, TYPING_PAUSE, { immediate: false })

  function mailCheckTaken(): Promise<boolean> {
    pause.stop()
    return typed.askService()
  }

  function mailInput(): void {
    pause.stop()
    emailComplete.value = false
    SignupDataStore.set('email', emailIsValid.value ? address.value : '')
    if (!address.value) return complain(REQUIRED)
    complain('')
    confirmEmail.value = confirmationEmailError.value = ''
    if (emailIsValid.value) pause.start()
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

  return {
    ...typed,
    mailCheckTaken,
    mailInput,
    mailBlur,
    confirmationMailChanged,
    confirmationMailBlur,
  }
}
