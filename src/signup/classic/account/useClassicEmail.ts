import { computed } from 'vue'
import { useTypedAddress } from '../../account/useTypedAddress'
import { SignupDataStore } from '../../signupData'

const REQUIRED = 'Field is required!'

/** Moves the focus back to the invalid field, unless another field has it already. */
export function focusIfFree(id: string): void {
  // On blur, the next field does not have the focus yet.
  setTimeout(() => {
    if (document.activeElement === document.body) document.getElementById(id)?.focus()
  })
}

/** The e-mail address and its confirmation. The server checks the address when the field is left. */
export function useClassicEmail() {
  const typed = useTypedAddress()
  const { address, confirmEmail, confirmationEmailError, emailComplete, emailIsValid, isTaken, complain } =
    typed
  const isValid = computed(() => emailIsValid.value && typed.isConfirmed.value)

  async function checkAddress(): Promise<void> {
    if (emailComplete.value || isTaken.value) return
    if (await typed.askService()) focusIfFree('email')
  }

  function mailInput(): void {
    complain('')
    emailComplete.value = false
    confirmEmail.value = confirmationEmailError.value = ''
    SignupDataStore.set('email', address.value)
  }

  function mailBlur(): void {
    if (emailIsValid.value) return void checkAddress()
    complain(address.value ? 'Please add a valid e-mail.' : REQUIRED)
    if (address.value) focusIfFree('email')
  }

  function confirmationMailChanged(): void {
    confirmationEmailError.value = ''
  }

  function confirmationMailBlur(): void {
    if (!confirmEmail.value.trim()) confirmationEmailError.value = REQUIRED
    else if (!typed.isConfirmed.value) {
      confirmationEmailError.value = 'E-mails do not match'
      focusIfFree('confirm-email')
    }
  }

  return {
    ...typed,
    isValid,
    checkAddress,
    mailInput,
    mailBlur,
    confirmationMailChanged,
    confirmationMailBlur,
  }
}
