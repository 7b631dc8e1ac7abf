import type { Context } from 'hono'
import { html } from 'hono/html'
import type { ServiceApp, ServiceEnv } from '../../app'
import { WEPAY_COMPLETE } from '../../records/money/olderAccounts'
import { fieldsOf } from '../answers'
import { page } from '../publicPages'

const LOOK = html`<style>
  form { display: grid; gap: .75rem; margin: 0 1.5rem; text-align: left }
  label { display: flex; gap: .5rem }
</style>` // prettier-ignore

const SETTINGS = '/our-registry/edit/payments'

/** Closes the popup and continues on the page that has opened it. */
const BACK = `<p><a href="${SETTINGS}">Back to Wishvale</a></p><script>
  if (opener) {
    opener.location.assign(${JSON.stringify(SETTINGS)})
    close()
  }
</script>`

const button = (text: string) => html`<button>${text}</button>`

const show = (context: Context<ServiceEnv>, title: string, text: string, picture: string, fields: unknown) =>
  context.html(
    page(
      title,
      text,
      picture,
      String(
        html`${LOOK}
          <form method="post">${fields}</form>`,
      ),
    ),
  )

/** Simulated pages of PayPal and WePay for setting up an account. */
export function simulatedAccountRoutes(app: ServiceApp): void {
  app.get('/local-service/paypal-partner', (context) =>
    show(
      context,
      'Connect to PayPal',
      'PayPal asks here for the permission to pay gifts into the account.',
      'city-paypal',
      button('Agree and Connect'),
    ),
  )
  app.post('/local-service/paypal-partner', (context) => {
    const { payPalAccount } = context.var.couple.settings
    if (payPalAccount.step === 'onboarding') payPalAccount.step = 'email'
    return context.html(page('Connected', 'This window can be closed.', 'city-paypal', BACK))
  })

  app.on(['GET', 'POST'], '/local-service/paypal-account', async (context) => {
    const { payPalAccount, payment_type } = context.var.couple.settings
    if (context.req.method === 'POST') {
      const { business, confirmed, bank } = await fieldsOf(context)
      Object.assign(payPalAccount, { isBusiness: Boolean(business), hasBank: Boolean(bank) })
      payment_type.paypalconfirmed = Boolean(confirmed)
    }
    const box = (name: string, text: string, isOn: boolean) =>
      html`<label><input type="checkbox" name="${name}" ${isOn ? 'checked' : ''} />${text}</label>`
    const boxes = [
      box('business', 'Business account', payPalAccount.isBusiness),
      box('confirmed', 'E-mail address confirmed', payment_type.paypalconfirmed),
      box('bank', 'Bank account linked', payPalAccount.hasBank),
    ]
    const text = 'What PayPal wants to see before guests can pay by card.'
    return show(context, 'Your PayPal Account', text, 'city-paypal', [...boxes, button('Save')])
  })

  app.on(['GET', 'POST'], '/local-service/wepay', (context) => {
    const { wePay } = context.var.couple.settings
    if (context.req.method === 'POST') wePay.valid = WEPAY_COMPLETE
    const isComplete = wePay.valid === WEPAY_COMPLETE
    const text = isComplete ? 'The account is complete.' : 'WePay asks here for the bank account.'
    const action = isComplete
      ? html`<a href="${SETTINGS}">Back to Wishvale</a>`
      : button('Complete the Account')
    return show(context, 'Your WePay Account', text, 'city-wepay', action)
  })
}
