import { describe, expect, it } from 'vitest'
import { signIn } from '@tests/signIn'
import { replyOf } from '@/shell/failures'
import type { PurchasedGift } from '@/shell/records/gifts'
import type { PaymentIssue } from '@/shell/records/payments'
import { useAccountsStore } from './accounts'
import { useBankActivityByDateStore } from './bank_activity_by_date'
import { useContactInfoStore } from './contact_info'
import { useCountriesSupportedStore } from './countriessupported'
import { useCurrenciesStore } from './currencies'
import { useDestinationNeedsStore } from './destination_needs'
import { useFaqsStore } from './faqs'
import { useItemRedemptionsStore } from './item_redemptions'
import { usePaymentIssuesStore } from './payment_issues'
import { usePaymentTypeStore } from './payment_type'
import { usePaypalCpSettingsStore } from './paypal_cp_settings'
import { usePhoneStore } from './phone'
import { useProductsStore } from './products'
import { usePurchasedStore } from './purchased'
import { useRegistrantsStore } from './registrants'
import { useStripeBankAccountStore } from './stripe_bank_account'
import { useStripeBankActivityStore } from './stripe_bank_activity'
import { useStripeSettingsStore } from './stripe_settings'

it('loads every record of the settled couple', async () => {
  signIn()
  const needs = useDestinationNeedsStore()
  const modules = [
    useAccountsStore(),
    useBankActivityByDateStore(),
    useContactInfoStore(),
    useCountriesSupportedStore(),
    useCurrenciesStore(),
    useFaqsStore(),
    useItemRedemptionsStore(),
    usePaymentIssuesStore(),
    usePaymentTypeStore(),
    usePaypalCpSettingsStore(),
    usePhoneStore(),
    useProductsStore(),
    usePurchasedStore(),
    useRegistrantsStore(),
    useStripeBankAccountStore(),
    useStripeBankActivityStore(),
    useStripeSettingsStore(),
  ]
  await Promise.all([...modules.map((module) => module.load()), needs.fetchUserNeeds()])
  expect([...modules, needs].filter(({ _ts }) => !(_ts > 0)).map(({ $id }) => $id)).toEqual([])

  expect(usePurchasedStore()).toMatchObject({ purchasedCount: 14, purchasedTotalAmount: 1240 })
  expect(usePaymentTypeStore()).toMatchObject({ isBalance: true, paymentReady: true, countryCode: 'US' })
  expect(useAccountsStore().accounts.WISHVALE?.balance).toBe(useProductsStore().availableBalance)
  expect(useProductsStore().filterByCategories(1, 3)).toEqual([])
  expect(useProductsStore().filterByCategories(1, null).length).toBeGreaterThan(1)
  expect(useCurrenciesStore().getSymbolByCode('GBP')).toBe('£')
  expect(useCurrenciesStore().getSymbolById(usePurchasedStore().findByIndex(0)!.currency)).toBe('$')
  expect(useCountriesSupportedStore().isStripeSupported('GB', 'GBP')).toBe(true)
  expect(useCountriesSupportedStore().isStripeSupported('GB', 'USD')).toBe(false)
  expect(useCountriesSupportedStore().isStripeSupported('JP', null)).toBe(false)
  expect(useFaqsStore().faqs.setup_payments.length).toBeGreaterThan(0)
  expect(useContactInfoStore().email).toBe('ana@example.com')
  expect(needs.isNeedSelected('airfare')).toBe(true)
})

it('lets the reason of a refusal through, without asking again', async () => {
  const { requests } = signIn(() => Response.json({ message: 'Needs 2FA' }, { status: 403 }))
  const error = await useStripeBankAccountStore()
    .load()
    .catch((reason: unknown) => reason)
  expect(replyOf(error)).toEqual({ message: 'Needs 2FA' })
  expect(requests).toHaveLength(1)
})

it.each([
  [
    'products',
    useProductsStore,
    [
      [undefined, 1],
      [null, 1],
      [{}, 1],
      [false, 1],
      [true, 2],
      [{ force: true }, 3],
    ],
  ],
  [
    'registrants',
    useRegistrantsStore,
    [
      [undefined, 1],
      [undefined, 2],
      [false, 2],
      [{}, 3],
      [true, 4],
    ],
  ],
] as const)('asks for %s only when it has to', async (_, useModule, calls) => {
  const { requests } = signIn()
  for (const [force, expected] of calls) {
    await useModule().load(force)
    expect(requests, `after ${JSON.stringify(force)}`).toHaveLength(expected)
  }
})

it("writes the couple's names as text within markup", () => {
  const registrants = useRegistrantsStore()
  const person = { mname: null, lname: 'Ray', type: 'partner' }
  registrants.registrants = [
    { ...person, fname: '<b>Ana</b>' },
    { ...person, fname: 'Ben' },
    { ...person, fname: null },
  ]
  expect(registrants.registrantsNames).toBe('&lt;b&gt;Ana&lt;/b&gt; &amp; Ben')
})

describe('payment issues', () => {
  const issue = (payment_type: string, data: PaymentIssue['data'], rest = {}): PaymentIssue => ({
    payment_type,
    status: 'CURRENT',
    affected_action: 'PAYMENTS',
    data,
    ...rest,
  })

  it.each<[string, PaymentIssue[], string, object]>([
    ['none', [], 'STRIPE', { has: false, current: false, active: undefined }],
    [
      'another type',
      [issue('stripe', { errant_fields: true })],
      'PAYPAL_CP',
      { has: false, active: undefined },
    ],
    [
      'a named one',
      [issue('stripe', { errant_fields: true })],
      'STRIPE',
      { current: true, active: 'errant_fields' },
    ],
    [
      'a review before all',
      [issue('stripe', { reset_kyc: 1 }), issue('stripe', { in_review: 1 })],
      'STRIPE',
      { approval: true, active: 'in_review' },
    ],
    [
      'one that blocks withdrawals',
      [issue('stripe', {}, { affected_action: 'PAYOUTS' })],
      'STRIPE',
      { has: true, current: false },
    ],
    ['pending as a text', [issue('stripe', { 'pending.issues': 'true' })], 'STRIPE', { pending: false }],
    [
      'pending of any type',
      [issue('paypal', { 'pending.issues': true })],
      'STRIPE',
      { pending: true, has: false },
    ],
    [
      'a PayPal one without a name',
      [issue('paypal_cp', {})],
      'PAYPAL_CP',
      { active: 'login_to_paypal', revoked: false },
    ],
    [
      'a withdrawn permission',
      [issue('paypal_cp', { permissions_revoked: true })],
      'PAYPAL_CP',
      { revoked: true },
    ],
  ])('tells %s', (_, issues, type, expected) => {
    const module = usePaymentIssuesStore()
    module.payment_issues = issues
    expect({
      has: module.hasIssuesForPaymentType(type),
      current: module.hasCurrentPaymentIssues(type),
      pending: module.hasPendingIssues,
      approval: module.isPendingApproval(type),
      active: module.getActivePaymentIssue(type),
      revoked: module.hasPayPalCPRevokedAuthIssue,
    }).toMatchObject(expected)
  })
})

it('counts only gifts that have arrived', () => {
  const purchased = usePurchasedStore()
  const gift = (id: number, itemprice: number, number: number, rest: Partial<PurchasedGift> = {}) =>
    ({
      id,
      itemprice,
      number,
      order: null,
      payment: 8,
      is_for_1to1_redemption: false,
      ...rest,
    }) as PurchasedGift
  purchased.purchased = [
    gift(1, 25, 3),
    gift(2, 40, 1, { order: { status: 'PROCESSED' }, is_for_1to1_redemption: true }),
    gift(3, 500, 1, { order: { status: 'PENDING' }, payment: 10, is_for_1to1_redemption: true }),
    gift(4, 500, 1, { order: {} }),
  ]
  expect(purchased).toMatchObject({ purchasedCount: 2, purchasedTotalAmount: 115, hasWePayClearGift: true })
  expect(purchased.oneToOneGiftCards.map(({ id }) => id)).toEqual([2])
  expect(purchased.findById('1' as never)).toBeUndefined()
})

describe('the older bank activity', () => {
  it('keeps every window it has fetched', async () => {
    const { requests } = signIn()
    const activity = useBankActivityByDateStore()
    await activity.load()
    const [first, third] = await Promise.all([activity.loadByIndex(0), activity.loadByIndex(2)])
    const second = await activity.loadByIndex(1)
    await activity.load()
    expect(requests).toHaveLength(3)
    expect([second.end_date, third.end_date]).toEqual([first.start_date - 1, second.start_date - 1])
    const times = first.transactions.map(({ create_time }) => create_time)
    expect(times).toEqual([...times].sort((one, other) => other - one))
  })

  it('asks again for a window that failed', async () => {
    let isDown = false
    signIn(() => (isDown ? new Response(null, { status: 404 }) : undefined))
    const activity = useBankActivityByDateStore()
    await activity.load()
    isDown = true
    await expect(activity.loadByIndex(1)).rejects.toMatchObject({ status: 404 })
    isDown = false
    await expect(activity.loadByIndex(1)).resolves.toHaveProperty('transactions')
  })

  it("leaves a late window of one account out of another account's", async () => {
    let answer: (reply: Response) => void = () => {}
    const late = new Promise<Response>((resolve) => (answer = resolve))
    signIn(({ url }) => (url.endsWith('clear_id=71') ? late : undefined))
    const activity = useBankActivityByDateStore()
    await activity.load()
    const older = activity.loadByIndex(1)
    await activity.loadNewAccount(70)
    answer(Response.json({ data: { bank_activity: { transactions: [], start_date: 1, end_date: 2 } } }))
    await older
    expect(activity.getSelectedAccount).toBe(70)
    expect(activity.bank_activity).toHaveLength(1)
  })
})

it('turns the pages of the deposit report both ways', async () => {
  signIn()
  const report = useStripeBankActivityStore()
  const ends = () => [report.hasPrevious, report.hasNext]
  await report.load()
  const newest = report.transactions
  expect(ends()).toEqual([false, true])
  await report.loadNext()
  expect(ends()).toEqual([true, true])
  await report.loadNext()
  expect(ends()).toEqual([true, false])
  await report.loadPrevious()
  await report.loadPrevious()
  expect(ends()).toEqual([false, true])
  expect(report.transactions).toEqual(newest)
})

it('keeps the travel needs that were saved while an older answer was on its way', async () => {
  let answer: (reply: Response) => void = () => {}
  const late = new Promise<Response>((resolve) => (answer = resolve))
  const { service } = signIn(({ method }) => (method === 'GET' ? late : undefined))
  const needs = useDestinationNeedsStore()
  const loading = needs.fetchUserNeeds()
  await needs.saveNeeds({ cruises: true })
  answer(Response.json({ data: { needs: { cruises: false } } }))
  await loading
  expect(needs.needs).toEqual({ cruises: true })
  expect(service.couple.settings.travelNeeds).toEqual({ cruises: true })
})
