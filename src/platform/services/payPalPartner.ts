import { attempt } from '../attempt'
import { pageGlobal, setPageGlobal } from '../pageGlobals'
import { settings } from '../settings'

interface PayPal {
  apps?: { Signup?: { MiniBrowser?: { closeFlow?(): void } } }
}

const OURS = 'paypal-js'

/** Lets PayPal open its onboarding in a small window from links marked `data-paypal-button`. */
export function loadPayPalPartner(): void {
  if (settings.environment === 'local' || document.getElementById(OURS)) return
  const script = document.createElement('script')
  script.id = OURS
  script.async = true
  script.src = settings.scripts.payPalPartner
  document.head.append(script)
}

/** The script looks for its links only once, so the next visit has to load it again. */
export function removePayPalPartner(): void {
  attempt(() => pageGlobal<PayPal>('PAYPAL')?.apps?.Signup?.MiniBrowser?.closeFlow?.())
  setPageGlobal('PAYPAL', undefined)
  for (const id of [OURS, 'signup-js']) document.getElementById(id)?.remove()
}
