import { loadScript } from '../loadScript'
import { pageGlobal } from '../pageGlobals'
import { settings } from '../settings'

type CardPayment = (publishableKey: string) => {
  verifyIdentity(clientSecret: string): Promise<{ error?: unknown }>
}

const service = () => pageGlobal<CardPayment>('Stripe')

/** Brings the payment service's script to the page. Never fails; after a miss the next call tries again. */
export async function loadCardPayment(): Promise<void> {
  if (!service()) await loadScript(settings.scripts.cardPayment).catch(console.error)
}

/**
 * Shows the payment service's identity check over the page. True when the person went through with it;
 * whether they passed is what our own service hears later. Wait for `loadCardPayment` first. Fails when the check
 * could not even start.
 */
export async function verifyIdentity(publishableKey: string, clientSecret: string): Promise<boolean> {
  const start = service()
  if (!start) throw new Error('The payment service is missing')
  return !(await start(publishableKey).verifyIdentity(clientSecret)).error
}
