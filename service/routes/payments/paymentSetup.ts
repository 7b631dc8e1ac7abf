/*
 * Decides how a couple is paid out. The routes differ in what they accept, but all changes go
 * through `choosePayout`, which keeps the active type and the pending one consistent. Other routes
 * use it too, for example when a PayPal account has been linked.
 */
import type { Settings } from '../../records/settings'
import type { ServiceApp } from '../../app'
import { requireOwnPage, wantsJson } from '../../session'
import { fieldsOf, refuse } from '../answers'
import { requireConfirmation } from '../account/confirmation'
import { webPage } from '../webForm'

type PayoutType = 'BALANCE' | 'STRIPE' | 'PAYPAL_CP'

/**
 * The type above does not exist at runtime, so this list does the checking. A new type has to be
 * added to both.
 */
const payoutTypes: PayoutType[] = ['BALANCE', 'STRIPE', 'PAYPAL_CP']
const isPayoutType = (value: unknown): value is PayoutType => payoutTypes.includes(value as PayoutType)

/** PayPal becomes active once an account is linked. Until then, the previous type stays active. */
export function choosePayout({ payment_type, paypal }: Settings, type: PayoutType): void {
  // With STRIPE active and no merchant id, choosing PAYPAL_CP sets only the pending type, and
  // STRIPE stays. With a merchant id, PAYPAL_CP becomes active and nothing is pending. Choosing
  // BALANCE or STRIPE also cancels a pending PayPal.
  const isPending = type === 'PAYPAL_CP' && !paypal.merchant_id
  payment_type.pending_payment_type = isPending ? 'paypal_cp' : null
  if (!isPending) payment_type.online_payment_type = type
}

/** The choice of a payment option, and the older sign-up before it. */
export function paymentSetupRoutes(app: ServiceApp): void {
  app.get('/classic-signup', (context) => webPage(context, 'signup'))

  app.post('/users/payment-type', requireConfirmation, async (context) => {
    const { payment_type } = await fieldsOf(context)
    if (!isPayoutType(payment_type))
      return refuse(context, { payment_type: ['The selected payment type is invalid.'] })
    choosePayout(context.var.couple.settings, payment_type)
    return context.json({ data: {} })
  })

  app.post('/users/pending-payment-type', (context) => {
    // If an account is linked already, this activates PayPal at once instead of marking it as
    // pending.
    choosePayout(context.var.couple.settings, 'PAYPAL_CP')
    return context.json({ data: {} })
  })

  /** "I'm not sure" sets the balance. Other choices have their own requests. */
  app.post('/users/update-need-status', async (context) => {
    const { selected_option } = await fieldsOf(context)
    if (selected_option === 'not_sure') choosePayout(context.var.couple.settings, 'BALANCE')
    return context.json({ data: {} })
  })

  app.get('/users/payment-type/stripe', requireOwnPage, (context) => {
    // The choice is saved before the format is decided, so a script and a followed link have the
    // same effect.
    choosePayout(context.var.couple.settings, 'STRIPE')
    return wantsJson(context)
      ? context.json({ data: {} })
      : context.redirect('/our-registry/edit/payments/stripe')
  })
}
