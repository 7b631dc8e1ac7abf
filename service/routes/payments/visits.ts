import type { Context } from 'hono'
import { html } from 'hono/html'
import type { ServiceApp, ServiceEnv } from '../../app'
import { wantsJson } from '../../session'
import { page } from '../publicPages'
import { originOf } from '../webForm'

const providers = {
  stripe: {
    title: 'Bank Deposit Set-Up',
    text: 'Stripe checks the legal name and a photo ID here.',
    wayBack: '/users/settings/payments/stripe/activated',
    buttons: { good: 'Agree and Submit', refused: 'Fail the Check', 'broken-off': 'Return to Wishvale' },
  },
  paypal: {
    title: 'Link a PayPal Account',
    text: 'PayPal asks here for the permission to pay gifts into the account.',
    wayBack: '/users/settings/payments/paypal-cp/onboard-return',
    buttons: { good: 'Grant Permissions', refused: 'Deny Permissions', 'broken-off': 'Return to Wishvale' },
  },
}

type Provider = keyof typeof providers

/**
 * Returns the URL of the provider's page to the app; browsers are redirected. `known` has the default values of its
 * fields.
 */
export function beginVisit(context: Context<ServiceEnv>, provider: Provider, known: Record<string, string>) {
  const visit = crypto.randomUUID()
  context.var.couple.settings.openVisits.push(visit)
  const query = new URLSearchParams({ visit, from: wantsJson(context) ? 'app' : 'web', ...known })
  const forward_url = `${originOf(context)}/local-service/${provider}?${query}`
  return wantsJson(context) ? context.json({ data: { forward_url } }) : context.redirect(forward_url)
}

/** The result of the visit; `undefined` if it is unknown or was returned from before. */
export function endVisit(context: Context<ServiceEnv>): string | undefined {
  const { settings } = context.var.couple
  const { visit = '', outcome } = context.req.query()
  if (!settings.openVisits.includes(visit)) return undefined
  settings.openVisits = settings.openVisits.filter((open) => open !== visit)
  return outcome
}

export const refuseReturn = (context: Context<ServiceEnv>) =>
  context.json({ error: { title: 'This link is no longer valid.' } }, 410)

const labels = { first_name: 'Legal first name', last_name: 'Legal last name', email: 'PayPal e-mail' }

/** Phones pass the return URL to the app as a deep link. In browsers the bridge simulates this. */
const BACK_TO_APP = `<script>
  document.forms[0].onsubmit = (event) => {
    event.preventDefault()
    const query = new URLSearchParams(new FormData(event.target, event.submitter))
    new BroadcastChannel('phone:link').postMessage(event.target.action + '?' + query)
    setTimeout(close, 100)
  }
</script>`

const LOOK = `<style>
  form { display: grid; gap: .5rem; margin: 0 1.5rem; text-align: left }
  input { box-sizing: border-box; width: 100%; padding: .5rem .75rem; border: 1px solid #d0cbc4; border-radius: 10px; font: inherit }
</style>`

/** Simulates the pages of the payment providers, with a button for each result. */
export function visitPageRoutes(app: ServiceApp): void {
  for (const [provider, { title, text, wayBack, buttons }] of Object.entries(providers)) {
    app.get(`/local-service/${provider}`, async (context) => {
      const query = context.req.query()
      const fields = Object.entries(labels).filter(([name]) => name in query)
      const form = await html`<form action="${wayBack}">
        <input type="hidden" name="visit" value="${query.visit}" />
        ${fields.map(([name, label]) => html`<label>${label}<input name="${name}" value="${query[name]}" /></label>`)}
        ${Object.entries(buttons).map(
          ([outcome, button], index) =>
            html`<button name="outcome" value="${outcome}" class="${index ? 'plain' : ''}">
              ${button}
            </button>`,
        )}
      </form>`
      const actions = LOOK + String(form) + (query.from === 'app' ? BACK_TO_APP : '')
      return context.html(page(title, text, `city-${provider}`, actions))
    })
  }
}
