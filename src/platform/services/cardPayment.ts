import { loadScript } from '../loadScript'
import { pageGlobal } from '../pageGlobals'
import { settings } from '../settings'

type CardPayment = (publishableKey: string) => {
  verifyIdentity(clientSecret: string): Promise<{ error?: { code?: string } }>
}

const service = () => pageGlobal<CardPayment>('Stripe')

/** Loads the payment service's script. Never throws; after an error the next call tries again. */
export async function loadCardPayment(): Promise<void> {
  if (!service()) await loadScript(settings.scripts.cardPayment).catch(console.error)
}

/**
 * Shows the payment service's identity check over the page. Our server gets the result of a completed check later.
 * Rejects if the check could not start. Wait for `loadCardPayment` first.
 */
export async function verifyIdentity(
  publishableKey: string,
  clientSecret: string,
): Promise<'completed' | 'cancelled' | 'failed'> {
  const start = service()
  if (!start) throw new Error('The payment service is missing')
  const { error } = await start(publishableKey).verifyIdentity(clientSecret)
  if (!error) return 'completed'
  return error.code === 'session_cancelled' ? 'cancelled' : 'failed'
}
