/*
 * Simulates linking a PayPal account. A visit begins at the refer routes and ends at the return
 * route, which stores the account, makes PayPal the payout type and removes its open issues. The
 * return can be a request for JSON or a page in a separate window, which informs the window that
 * opened it. Unlinking reverses the account and payout changes.
 */
import type { Settings } from '../../records/settings'
import type { ServiceApp } from '../../app'
import { requireOwnPage, wantsJson } from '../../session'
import { choosePayout } from './paymentSetup'
import { page } from '../publicPages'
import { beginVisit, endVisit, refuseReturn } from './visits'

const PAYPAL = '/users/settings/payments/paypal-cp'

/**
 * The opener may be missing, for instance if the address was opened directly; the window then just
 * tries to close. The origin restricts the message to pages of this site.
 */
const TELL_OPENER = `<script>
  opener?.postMessage('WV PayPal onboarding complete', location.origin)
  close()
</script>`

/**
 * Issues of other payment types always stay. With `keepRevoked`, PayPal issues stay as well if
 * their permissions were revoked.
 */
function dropIssues(settings: Settings, { keepRevoked = false } = {}): void {
  settings.payment_issues = settings.payment_issues.filter(
    ({ payment_type, data }) => payment_type !== 'paypal_cp' || (keepRevoked && data.permissions_revoked),
  )
}

export function payPalRoutes(app: ServiceApp): void {
  app.on('GET', [`${PAYPAL}/refer`, `${PAYPAL}/load-referral`], requireOwnPage, (context) =>
    beginVisit(context, 'paypal', { email: context.var.couple.account.email }),
  )

  app.get(`${PAYPAL}/onboard-return`, (context) => {
    const { settings, account } = context.var.couple
    const outcome = endVisit(context)
    if (outcome === 'good') {
      // Must be set before `choosePayout`, which would otherwise see no linked account and leave
      // PayPal pending. An empty e-mail address in the query falls back to the account's.
      settings.paypal = { merchant_id: `M${account.id}`, email: context.req.query('email') || account.email }
      choosePayout(settings, 'PAYPAL_CP')
      dropIssues(settings)
    }
    // The page is the same for every outcome; only JSON callers learn about a refusal.
    if (!wantsJson(context))
      return context.html(page('Back to Wishvale', 'This window can be closed.', 'city-paypal', TELL_OPENER))
    if (outcome === 'refused') return context.json({ error: { title: 'No permissions were granted.' } }, 422)
    return outcome ? context.json({ data: {} }) : refuseReturn(context)
  })

  /** Issues that can be solved at PayPal count as solved. */
  app.get(`${PAYPAL}/payment-issues/repopulate`, requireOwnPage, (context) => {
    dropIssues(context.var.couple.settings, { keepRevoked: true })
    return context.json({ data: {} })
  })

  app.delete(PAYPAL, (context) => {
    const { settings } = context.var.couple
    const { payment_type } = settings
    settings.paypal = { merchant_id: null, email: null }
    // Another active type, such as STRIPE, survives the unlinking. A pending choice is cleared in
    // either case.
    if (payment_type.online_payment_type === 'PAYPAL_CP') payment_type.online_payment_type = null
    payment_type.pending_payment_type = null
    dropIssues(settings)
    return context.json({ data: {} })
  })
}
