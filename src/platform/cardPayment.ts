import { askConfirm } from './dialogs'
import { loadScript } from './loadScript'
import { pageGlobal } from './pageGlobals'
import { settings } from './settings'

type CardPayment = (publishableKey: string) => {
  verifyIdentity(clientSecret: string): Promise<{ error?: unknown }>
}

const service = () => pageGlobal<CardPayment>('Stripe')

/**
 * Shows the payment service's identity check over the page. True when the person went through with it;
 * whether they passed is what our own service hears later.
 */
export async function verifyIdentity(publishableKey: string, clientSecret: string): Promise<boolean> {
  if (settings.environment === 'local' && !service()) {
    const answer = await askConfirm('Pretend that the identity check went through?', {
      title: 'Identity check',
      buttons: ['Yes', 'No'],
    })
    return answer === 1
  }
  try {
    if (!service()) await loadScript(settings.scripts.cardPayment)
    const result = await service()?.(publishableKey).verifyIdentity(clientSecret)
    return result !== undefined && !result.error
  } catch (error) {
    console.error('The identity check did not start:', error)
    return false
  }
}
