import type { Couples } from '../../couples'
import { setAttribute } from '../../records/attributes'
import type { Settings } from '../../records/settings'
import type { ServiceApp } from '../../app'
import { identityCheckRoutes, identityRoutes } from './identity'
import { payPalRoutes } from './payPal'
import { simulatedAccountRoutes } from './simulatedAccounts'
import { stripeRoutes } from './stripe'
import { visitPageRoutes } from './visits'

const CONVERTED = 'PAYPAL_CONVERTED'

interface PaymentSetup {
  payment_type?: Partial<Settings['payment_type']>
  stripe?: Partial<Settings['stripe']>
  paypal?: Partial<Settings['paypal']>
  /** The accounts for older payouts. */
  payPalAccount?: Partial<Settings['payPalAccount']>
  wePay?: Partial<Settings['wePay']>
  fraud_status?: string | null
  /** The couple was switched from PayPal to the balance, and has not seen the announcement yet. */
  converted?: boolean
}

/** The couple's accounts with payment providers. */
export function paymentRoutes(app: ServiceApp): void {
  stripeRoutes(app)
  payPalRoutes(app)
  identityRoutes(app)

  app.post('/users/user-attributes/set-paypal-converted-to-conversion-popup-viewed', (context) => {
    for (const attribute of context.var.couple.attributes) {
      if (attribute.attribute_key === CONVERTED) attribute.attribute_key = 'PAYPAL_CONVERSION_POPUP_VIEWED'
    }
    return context.json({ data: {} })
  })
}

/**
 * The simulated pages of the payment providers, which need no session, and routes for setting the state of the
 * accounts.
 */
export function paymentServiceRoutes(app: ServiceApp, couples: Couples): void {
  visitPageRoutes(app)
  simulatedAccountRoutes(app)
  identityCheckRoutes(app, couples)

  app.post('/local-service/payments', async (context) => {
    const { settings, user, attributes } = context.var.couple
    const setup = await context.req.json<PaymentSetup>()
    for (const part of ['payment_type', 'stripe', 'paypal', 'payPalAccount', 'wePay'] as const)
      Object.assign(settings[part], setup[part])
    if (setup.fraud_status !== undefined) user.fraud_status = setup.fraud_status
    if (setup.converted) setAttribute(attributes, CONVERTED)
    return context.json({ data: {} })
  })
}
