import { computed, ref } from 'vue'
import { statusOf } from '@/shell/failures'
import { isValidEmailAddress } from '@/shell/session/emailAddress'
import { signupClient } from '../requests'
import { SignupDataStore } from '../signupData'
import { serviceAddress } from '../startData'
import { genericError } from './SignupError'

const freeAddresses = new Set<unknown>()

/** Whether the service has called the address free since the page was opened. */
export const wasFree = (email: unknown) => freeAddresses.has(email)

/** Whether the service takes an address for a new account; "unknown" when it could not say. */
async function checkEmail(email: string): Promise<'free' | 'taken' | 'unknown'> {
  try {
    await signupClient.post(serviceAddress('/signup/check-email'), { email })
    freeAddresses.add(email)
    return 'free'
  } catch (error) {
    const status = statusOf(error)
    return status === undefined || status >= 500 ? 'unknown' : 'taken'
  }
}

/** The address typed twice, and what is wrong with it. Each sign-up decides when it checks what. */
export function useTypedAddress() {
  const email = ref(SignupDataStore.get('email'))
  const confirmEmail = ref('')
  const emailError = ref('')
  const confirmationEmailError = ref('')
  const isTaken = ref(false)
  /** The service has said that the current address is free. */
  const emailComplete = ref(false)

  const address = computed(() => email.value.trim())
  const emailIsValid = computed(() => isValidEmailAddress(address.value))
  const isConfirmed = computed(() => address.value === confirmEmail.value.trim())

  function complain(text: string, taken = false): void {
    emailError.value = text
    isTaken.value = taken
  }

  /** Gives whether the couple has to look at the address again. */
  async function askService(): Promise<boolean> {
    const asked = address.value
    const answer = await checkEmail(asked)
    if (asked !== address.value) return false
    emailComplete.value = answer === 'free'
    if (answer === 'free') complain('')
    else if (answer === 'unknown') complain(genericError)
    else complain('This e-mail address is already in use.', true)
    return !emailComplete.value
  }

  return {
    email,
    address,
    confirmEmail,
    emailError,
    confirmationEmailError,
    isTaken,
    emailComplete,
    emailIsValid,
    isConfirmed,
    complain,
    askService,
  }
}
