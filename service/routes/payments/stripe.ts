import type { Couple } from '../../records/couple'
import { countryOf } from '../../records/facts'
import { daysAgo } from '../../records/moments'
import { userReply } from '../../records/replies'
import type { Settings } from '../../records/settings'
import type { ServiceApp } from '../../app'
import { requireOwnPage, wantsJson } from '../../session'
import { fieldsOf, refuse } from '../answers'
import { requireConfirmation, secondsLeft } from '../account/confirmation'
import { beginVisit, endVisit, refuseReturn } from './visits'

const STRIPE = '/users/settings/payments/stripe'
const PAYMENT_SETTINGS = '/our-registry/edit/payments'

/** Nine digits; the last one is a check digit. */
function isRoutingNumber(text: string): boolean {
  const sum = [...text].reduce((total, digit, place) => total + Number(digit) * [3, 7, 1][place % 3]!, 0)
  return /^\d{9}$/.test(text) && sum > 0 && sum % 10 === 0
}

function attachBankAccount(settings: Settings, end: string): void {
  settings.bankAccountEnd = end
  Object.assign(settings.stripe, { external_account: true, payout_failed: false })
}

function passCheck(couple: Couple, { first_name, last_name }: Record<string, string>): void {
  const { settings } = couple
  const { stripe } = settings
  if (first_name && last_name) settings.legalName = { first_name, last_name }
  stripe.account_id ??= `acct_${crypto.randomUUID().replaceAll('-', '').slice(0, 16)}`
  stripe.created_at ??= daysAgo(0)
  Object.assign(stripe, { name_verified: true, charges_enabled: true, action_required: false })
  settings.payment_issues = settings.payment_issues.filter(({ payment_type }) => payment_type !== 'stripe')
  // Outside the US, the bank account is also entered on the provider's pages.
  if (countryOf(couple) !== 'US') attachBankAccount(settings, settings.bankAccountEnd ?? '2345')
}

function failCheck({ settings: { stripe }, user }: Couple): void {
  if (stripe.name_verified) stripe.action_required = true
  else user.fraud_status = 'REVIEW_REQUIRED'
}

export function stripeRoutes(app: ServiceApp): void {
  app.get(
    `${STRIPE}/onboarding`,
    requireOwnPage,
    (context, next) =>
      wantsJson(context) || secondsLeft(context) > 0
        ? requireConfirmation(context, next)
        : Promise.resolve(context.redirect(PAYMENT_SETTINGS)),
    (context) => {
      const holder = userReply(context.var.couple)
      const { first_name = holder.first_name ?? '', last_name = holder.last_name ?? '' } = context.req.query()
      return beginVisit(context, 'stripe', { first_name, last_name })
    },
  )

  app.get(`${STRIPE}/activated`, (context) => {
    const outcome = endVisit(context)
    if (outcome === 'good') passCheck(context.var.couple, context.req.query())
    if (outcome === 'refused') failCheck(context.var.couple)
    if (!wantsJson(context)) return context.redirect(`${PAYMENT_SETTINGS}/stripe`)
    return outcome ? context.json({ data: {} }) : refuseReturn(context)
  })

  app.post(`${STRIPE}/external_accounts`, requireConfirmation, async (context) => {
    const { routing_number, account_number } = await fieldsOf(context)
    const account = String(account_number)
    if (!isRoutingNumber(String(routing_number)))
      return refuse(context, { routing_number: ['No bank has this routing number.'] })
    if (!/^\d{3,17}$/.test(account) || /^0+$/.test(account))
      return refuse(context, { account_number: ['The bank does not know this account number.'] })
    attachBankAccount(context.var.couple.settings, account.slice(-4))
    return context.json({ data: {} })
  })
}
