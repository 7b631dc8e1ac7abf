/*
 * Simulates the identity check for card payments from request to result. The first route creates a
 * secret and remembers it in the couple's `openVisits`; the script's `verifyIdentity` takes such a
 * secret, shows a dialog and posts the secret with the chosen outcome to the last route. That
 * route finds the couple by the secret and records the result in `fraud_status`, which the first
 * route reads at the next attempt.
 */
import type { Couples } from '../../couples'
import type { ServiceApp } from '../../app'
import { fieldsOf, notFound } from '../answers'
import { requireConfirmation } from '../account/confirmation'

/**
 * Contains a link as HTML, so it has to be inserted as markup, not as text.
 */
const BLOCKED =
  'We cannot verify this account right now. Please <a href="/help">write to our support team</a>.'

/** Simulates the script for card payments: an identity check with a button for each result. */
const CARD_PAYMENT_SCRIPT = `window.Stripe = () => ({
  verifyIdentity: (secret) => new Promise((resolve) => {
    const dialog = document.createElement('dialog')
    dialog.ariaLabel = 'Identity check'
    dialog.style.cssText = 'width: min(24rem, 90vw); padding: 1.5rem; border: 0; border-radius: 14px; box-shadow: 0 0 0 100vmax #2d313566'
    dialog.innerHTML = '<h2>Identity check</h2><p>Stripe asks for a photo ID and a selfie here.</p>' +
      '<form method="dialog" class="wv-stack"><button class="btn btn-primary" value="good">Pass the Check</button>' +
      '<button class="btn btn-outline-primary" value="undecided">Leave It Undecided</button>' +
      '<button class="btn btn-outline-primary" value="refused">Fail the Check</button>' +
      '<button class="btn btn-link" value="">Break Off</button></form>'
    dialog.onclose = async () => {
      const outcome = dialog.returnValue || 'session_cancelled'
      dialog.remove()
      const report = { method: 'POST', body: new URLSearchParams({ secret, outcome }) }
      const reply = await fetch('/local-service/identity-check', report).catch(() => undefined)
      resolve(reply?.ok && ['good', 'undecided'].includes(outcome) ? {} : { error: { code: outcome } })
    }
    document.body.append(dialog)
    dialog.showModal()
  }),
})`

export function identityRoutes(app: ServiceApp): void {
  app.post('/users/verify-identity', requireConfirmation, async (context) => {
    const { user, settings } = context.var.couple
    const { first_name, last_name } = await fieldsOf(context)
    // Must come before the general test of `fraud_status` below, which this value would pass too.
    if (user.fraud_status === 'REVIEW_REQUIRED')
      return context.json({ message: 'Verification blocked', error: BLOCKED }, 403)
    // Both names must be texts with more than spaces. The error is sent with status 200, so
    // callers have to look at the body.
    if (![first_name, last_name].every((name) => typeof name === 'string' && name.trim()))
      return context.json({ error: 'The legal name is incomplete.' })
    if (user.fraud_status) return context.json({ data: { verified_status: true } })
    const client_secret = crypto.randomUUID()
    // Stored before the response, because the secret is the only link between the later result and
    // this couple.
    settings.openVisits.push(client_secret)
    return context.json({ data: { verified_status: false, client_secret } })
  })
}

export function identityCheckRoutes(app: ServiceApp, couples: Couples): void {
  app.get('/local-service/card-payment.js', (context) =>
    context.body(CARD_PAYMENT_SCRIPT, 200, { 'Content-Type': 'text/javascript; charset=utf-8' }),
  )

  app.post('/local-service/identity-check', async (context) => {
    const { secret, outcome } = await fieldsOf(context)
    // The couple comes from the secret instead of the session. A missing secret becomes the text
    // 'undefined', which matches no random UUID and ends in the 404 response.
    const couple = couples.find((_account, { settings }) => settings.openVisits.includes(String(secret)))
    if (!couple) return notFound(context)
    // Only these two outcomes change the status. 'undecided' and 'session_cancelled' leave it as
    // it was, yet are answered with success; the script itself turns a cancelled check into an
    // error.
    if (outcome === 'good') couple.user.fraud_status = 'STRIPE_VERIFIED'
    if (outcome === 'refused') couple.user.fraud_status = 'SUSPICIOUS'
    return context.json({ data: {} })
  })
}
