/*
 * Checks which single call to action is chosen for a given state of the stores. A couple with
 * nothing left to do is loaded first, then each case breaks one or more things and names the call
 * expected. Cases that break several things fix the priority: with neither payment nor address,
 * NoPayment comes before NotPublished. When nothing is open, the result is PublishedTwox or
 * Published, so these two also serve as proof that a change triggers no other call.
 */
import { expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import type { PaymentIssue } from '@/shell/records/payments'
import { useDetailStore } from '../../store/detail'
import { useItemsStore } from '../../store/items'
import { usePaymentIssuesStore } from '../../store/payment_issues'
import { usePaymentTypeStore } from '../../store/payment_type'
import { useRsvpSettingsStore } from '../../store/rsvp_settings'
import { useSiteStore } from '../../store/site'
import { useSiteModulesStore } from '../../store/site_modules'
import { useStripeSettingsStore } from '../../store/stripe_settings'
import { useCountriesSupportedStore } from '../../store/countriessupported'
import { useUserStore } from '../../store/user'
import { useUserAttributesStore } from '../../store/user_attributes'
import { useUserImagesStore } from '../../store/user_images'
import { useCallToAction, type CallToActionName } from './useCallToAction'

const DAY = 86_400_000
/**
 * Months count from zero, so this is 1 January 2027, midnight UTC.
 */
const now = Date.UTC(2027, 0, 1)

/** A couple without any open call to action. */
async function settledCouple() {
  const { service } = signIn()
  const stores = {
    user: useUserStore(),
    items: useItemsStore(),
    payment: usePaymentTypeStore(),
    issues: usePaymentIssuesStore(),
    stripe: useStripeSettingsStore(),
    countries: useCountriesSupportedStore(),
    modules: useSiteModulesStore(),
    images: useUserImagesStore(),
    detail: useDetailStore(),
    site: useSiteStore(),
    rsvp: useRsvpSettingsStore(),
    attributes: useUserAttributesStore(),
  }
  await Promise.all(Object.values(stores).map((store) => store.load()))
  // Comes after the loads, because it replaces the list of attributes that they may have filled.
  see(stores, 'HONEYMOON_HUB_CTA', 'DESIGN_SITE', 'SET_UP_RSVP_CTA', 'DOWNLOAD_QR_CTA')
  return { ...stores, service }
}

type Stores = Awaited<ReturnType<typeof settledCouple>>

/**
 * Replaces the whole list instead of adding to it, so a case names the marks that remain:
 * see(stores) leaves none. 'DESIGN_SITE' becomes HAS_SEEN_DESIGN_SITE. The value '0' still counts
 * as seen; the presence of the key is what matters.
 */
function see({ attributes }: Pick<Stores, 'attributes'>, ...keys: string[]) {
  attributes.user_attributes = keys.map((key) => ({ attribute_key: `HAS_SEEN_${key}`, attribute_value: '0' }))
}

const noPayment = { online_payment_type: null, usecash: false, usecheck: false, useother: false }
/**
 * Country and currency both point abroad here. The case that changes the currency to USD expects
 * UnhandledIssue for the same problem, so the country alone does not make the account a foreign
 * one.
 */
const british = { online_payment_type: 'STRIPE', countrycode: 'GB', currencycode: 'GBP' }
/**
 * The cases differ in data alone: errant_fields gives EnableWithdrawals, reset_kyc gives
 * UnhandledIssue, and errant_fields together with 'pending.issues' asks for nothing.
 */
const issue = (data: object) =>
  ({ payment_type: 'balance', status: 'CURRENT', affected_action: 'PAYMENTS', data }) as PaymentIssue

/**
 * Three conditions have to meet: the RSVP mark is missing, the form is off and the event is far
 * enough away. The cases pin the limit: 31 days ahead (1 February 2027) asks for the RSVP, 30 days
 * ahead (31 January) no longer does.
 */
function withoutRsvp(stores: Stores, timeToEvent: number) {
  see(stores, 'HONEYMOON_HUB_CTA', 'DESIGN_SITE', 'DOWNLOAD_QR_CTA')
  stores.rsvp.rsvp_form_enabled = false
  stores.site.event_date = new Date(now + timeToEvent).toISOString()
}

/**
 * Sets the date in the detail store, not the event_date that the RSVP cases use. 2024-07-01 still
 * gives PublishedTwox and 2024-06-30 gives Published, so the first day is included.
 */
function marryOn(stores: Stores, date: string) {
  stores.detail.date = date
}

it.each<[CallToActionName, string, (stores: Stores) => unknown]>([
  ['NoPayment', 'whatever else is missing', ({ payment, user }) => (payment.$patch(noPayment), (user.path = null))],
  ['NotPublished', 'no address', ({ user }) => (user.path = '')],
  ['StripeInternationalNoPayment', 'a foreign account with a problem', ({ payment, stripe }) => (payment.$patch(british), (stripe.action_required = true))],
  ['UnhandledIssue', 'the same account, paid in dollars', ({ payment, stripe }) => (payment.$patch({ ...british, currencycode: 'USD' }), (stripe.action_required = true))],
  ['AddItem', 'only the server’s items', ({ items }) => (items.hasAddedItems = false)],
  ['HoneymoonHub', 'deals not seen', (stores) => see(stores)],
  ['DesignCallback', 'design not seen', (stores) => see(stores, 'HONEYMOON_HUB_CTA', 'DOWNLOAD_QR_CTA')],
  ['PublishedTwox', 'design not seen, classic page', (stores) => (see(stores, 'HONEYMOON_HUB_CTA', 'DOWNLOAD_QR_CTA'), (stores.user.use_site = 0))],
  ['EmailNotVerified', 'e-mail not verified', ({ user }) => (user.email_verified_at = null)],
  ['PendingPaymentType', 'PayPal not finished', ({ payment }) => (payment.pending_payment_type = 'paypal_cp')],
  ['PendingPaymentType', 'another change pending, nothing ready', ({ payment }) => payment.$patch({ ...noPayment, pending_payment_type: 'stripe' })],
  ['EnableWithdrawals', 'wrong fields', ({ issues }) => (issues.payment_issues = [issue({ errant_fields: true })])],
  ['UnhandledIssue', 'any other issue', ({ issues }) => (issues.payment_issues = [issue({ reset_kyc: true })])],
  ['PublishedTwox', 'wrong fields, being looked at', ({ issues }) => (issues.payment_issues = [issue({ errant_fields: true, 'pending.issues': true })])],
  ['AddPhoto', 'no cover', ({ modules, service }) => ((service.couple.images = []), modules.save(modules.cover!, { module_image_urls: null }).then(modules.load))],
  ['AddPhoto', 'no picture, classic page', ({ user, images }) => ((user.use_site = 0), (images.user_images = []))],
  ['SetUpRsvp', '31 days to go', (stores) => withoutRsvp(stores, 31 * DAY)],
  ['PublishedTwox', '30 days to go', (stores) => withoutRsvp(stores, 30 * DAY)],
  ['DownloadYourQrCode', 'code not seen', (stores) => see(stores, 'HONEYMOON_HUB_CTA', 'DESIGN_SITE')],
  ['PublishedTwox', 'married on the first day of the doubled gifts', (stores) => marryOn(stores, '2024-07-01')],
  ['Published', 'married the day before', (stores) => marryOn(stores, '2024-06-30')],
  ['Published', 'paid by PayPal', ({ payment }) => (payment.online_payment_type = 'PAYPAL_CP')],
])('asks for %s: %s', async (expected, _, change) => {
  // Must precede the loading, so that stores and cases share one present. It replaces Date.now()
  // alone; new Date() without arguments still gives the real time.
  vi.spyOn(Date, 'now').mockReturnValue(now)
  const stores = await settledCouple()
  // Some changes return a promise, such as saving the cover and loading the modules again; the
  // choice may be read only after that. For the others the await does no harm.
  await change(stores)
  expect(useCallToAction().value).toBe(expected)
}) // prettier-ignore
