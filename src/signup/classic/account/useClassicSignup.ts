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
 * Creates the account once and opens the registry, or shows why that failed. `goOn` is called for couples who still
 * have to choose a payment option.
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
      // Stays busy until the page is closed.
      return new Promise<never>(() => undefined)
    })
}
