import { SignupError } from '../../account/SignupError'
import { useSignupLock } from '../../account/signupLock'
import { isUsUsd, SignupDataStore } from '../../signupData'
import { goToPaypalSettings, goToRegistryPath } from '../goToRegistryPath'
import { submitClassicSignup } from './submitClassicSignup'

function enterRegistry(selectedPayPal: boolean, goOn: () => void): void {
  if (isUsUsd()) goToRegistryPath('/dashboard')
  else if (selectedPayPal) goToPaypalSettings()
  else goOn()
}

/**
 * Creates the account, once, and enters the registry; otherwise tells why there is none. `goOn` takes the
 * couples who have neither a fixed way nor PayPal in mind.
 */
export function useClassicSignup(
  showFieldErrors: (errors: Record<string, string[]>) => void,
  goOn = () => goToRegistryPath('/dashboard'),
) {
  const { run } = useSignupLock()
  return (password: string, prepare?: () => Promise<void>) =>
    run(async () => {
      await prepare?.()
      const selectedPayPal = SignupDataStore.get('selectedPayPal')
      try {
        await submitClassicSignup(SignupDataStore, password)
      } catch (failure) {
        const error = new SignupError(failure)
        const { email, password: passwordErrors } = error.validationErrors
        showFieldErrors(error.validationErrors)
        return window.alert(email || passwordErrors ? error.toString() : error.genericError)
      }
      enterRegistry(selectedPayPal, goOn)
      // Busy until the page has gone.
      return new Promise<never>(() => undefined)
    })
}
