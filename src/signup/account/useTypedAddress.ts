import { computed, ref } from 'vue'
import { statusOf } from '@/shell/failures'
import { isSameText } from '@/shell/forms/values'
import { isValidEmailAddress } from '@/shell/session/emailAddress'
import { TOKEN_EXPIRED, withFreshToken } from '@/shell/session/expiredToken'
import { signupClient } from '../requests'
import { SignupDataStore } from '../signupData'
import { serverUrl } from '../startData'
import { genericError } from './SignupError'

const freeAddresses = new Set<unknown>()

/** Whether the server has confirmed since the page was opened that the address is available. */
export const wasFree = (email: unknown) => freeAddresses.has(email)

/** Whether an address is available for a new account; "unknown" if the request failed. */
async function checkEmail(email: string): Promise<'free' | 'taken' | 'unknown'> {
  try {
    await withFreshToken(() => signupClient.post(serverUrl('/signup/check-email'), { email }))
    freeAddresses.add(email)
    return 'free'
  } catch (error) {
    const status = statusOf(error)
    return status === undefined || status === TOKEN_EXPIRED || status >= 500 ? 'unknown' : 'taken'
  }
}

/** The e-mail address and its confirmation, with their errors. Each sign-up decides when to check them. */
export function useTypedAddress() {
  const email = ref(SignupDataStore.get('email'))
  const confirmEmail = ref('')
  const emailError = ref('')
  const confirmationEmailError = ref('')
  const isTaken = ref(false)
  /** The server has confirmed that the current address is available. */
  const emailComplete = ref(false)

  const address = computed(() => email.value.trim())
  const emailIsValid = computed(() => isValidEmailAddress(address.value))
  const isConfirmed = computed(() => isSameText(address.value, confirmEmail.value))

  function complain(text: string, taken = false): void {
    emailError.value = text
    isTaken.value = taken
  }

  /** Returns whether the couple has to correct the address. */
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
