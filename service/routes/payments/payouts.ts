/*
 * Lets couples withdraw their balance as gift cards, donations, transfers or a prepaid card.
 * Routes that withdraw first pass `refuseUnseen`, then check what is special to their kind, and
 * mostly end in `takeOut`, which checks brand, amount and balance before `payOut` creates the
 * redemption. Gifts that are redeemed one to one go to `payOut` directly. The lookup routes poll a
 * redemption by its id until its code or card is ready.
 */
import type { Context, MiddlewareHandler } from 'hono'
import type { GiftCardProduct } from '@/shell/records/giftCards'
import { classicBrands } from '../../records/classic/classicBalance'
import { brands } from '../../records/money/brands'
import { phoneText } from '../../records/facts'
import { availableBalance, hasLeftWallet, type Redemption } from '../../records/money/gifts'
import {
  arrangePayouts,
  codeOf,
  hasActivePayout,
  isDailyMaxReached,
  isLifetimeReached,
  pollRedemption,
  MASS_PAY_BRANDS,
  MASS_PAY_FEE,
  payOut,
  PREPAID_CARD,
} from '../../records/money/payouts'
import type { ServiceApp, ServiceEnv } from '../../app'
import { wantsJson } from '../../session'
import { fieldsOf, notFound } from '../answers'
import { requireConfirmation } from '../account/confirmation'
import { page } from '../publicPages'

type Request = Context<ServiceEnv>

const REDEMPTIONS = '/users/redemptions'
const NO_FUNDS = 'Your balance does not cover this amount.'
const CHARITY = 'WISHVALE-GIVES'
/**
 * The general redeem route refuses these, so that nobody gets round the checks of their own
 * routes, such as the daily limit of the prepaid card.
 */
const HAVE_OWN_WAY = [...MASS_PAY_BRANDS, PREPAID_CARD, CHARITY]

const no = (context: Request, message: string) => context.json({ message }, 422)
const brandOf = (code: unknown) => brands.find(({ brand }) => brand === code)
/**
 * Numbers only: 50 passes, while the text '50', 12.5 and -1 do not. Zero is allowed because a tip
 * can be 0.
 */
const isWhole = (value: unknown): value is number => Number.isInteger(value) && Number(value) >= 0

/**
 * A fixed price must match one of the listed values exactly. Otherwise the first range counts,
 * with both ends included: a range from 5 to 100 accepts 5 and 100, but not 4. Without a range,
 * `min` and `max` apply, and without those everything from 1 upwards.
 */
function isOffered({ price_type, fixed, range, min, max }: GiftCardProduct, amount: number): boolean {
  if (price_type === 'FIXED') return Boolean(fixed?.some(({ value }) => value === amount))
  return amount >= (range?.[0]?.start ?? min ?? 1) && amount <= (range?.[0]?.end ?? max ?? Infinity)
}

/**
 * Returns the response, whether the withdrawal succeeds or not. The amounts come unchecked from
 * the request, so the checks here have to precede `payOut`. `more` adds what differs between the
 * kinds, such as a status or receiver.
 */
function takeOut(context: Request, code: unknown, amount: unknown, tip: unknown, more?: Partial<Redemption>) {
  const { couple } = context.var
  const product = brandOf(code)
  if (!product) return no(context, 'This brand is not available.')
  if (!isWhole(amount) || !isWhole(tip) || !isOffered(product, amount)) {
    return no(context, 'This amount is not available.')
  }
  // The tip is paid on top of the amount: with a balance of 50, an amount of 48 and a tip of 3
  // need 51 and are refused.
  if (amount + tip > availableBalance(couple.gifts)) return no(context, NO_FUNDS)
  const payout = { brand: product.brand, redemption_value: amount, wv_tip_amount: tip, ...more }
  return context.json({ data: payOut(couple, { ...payout, send_key: context.var.sendKey }) })
}

/** Both partners can withdraw at the same moment, each without knowing of the other. */
const refuseUnseen: MiddlewareHandler<ServiceEnv> = async (context, next) => {
  const { couple, session } = context.var
  // If the session has no newest redemption, no id can exceed Infinity, and the request passes.
  const newest = session?.newestRedemption ?? Infinity
  // With 7 as the newest id known to this session, a redemption with id 8 that has left the wallet
  // blocks the request. Ids therefore have to increase with time.
  if (!couple.gifts.redemptions.some((one) => one.id > newest && hasLeftWallet(one))) return next()
  return no(context, 'Another request was made on another phone just now. Please try again.')
}

/** An Amazon card is credited to a customer, which is therefore required. */
function deliveryOf(brand: unknown, data: unknown): Partial<Redemption> | undefined {
  // An empty object means that nothing needs to be added; undefined means that the account is
  // missing. Callers must keep the two apart.
  if (brand !== 'AMAZON') return {}
  const { account_id } = (data ?? {}) as { account_id?: string }
  return account_id ? { status: 'PROCESSED', receiver: account_id } : undefined
}

function giftCardRoutes(app: ServiceApp): void {
  app.get(`${REDEMPTIONS}/get-card-data`, requireConfirmation, (context) => {
    const product = brandOf(context.req.query('b'))
    if (!product) return notFound(context)
    return context.json({ data: { product, balance: availableBalance(context.var.couple.gifts) } })
  })

  app.post(`${REDEMPTIONS}/redeem`, requireConfirmation, refuseUnseen, async (context) => {
    const { brand, amount, wv_tip_amount, data } = await fieldsOf(context)
    // These need more than a brand, such as a receiver.
    if (HAVE_OWN_WAY.includes(String(brand))) return no(context, 'This brand is not available here.')
    const delivery = deliveryOf(brand, data)
    if (!delivery) return no(context, 'The Amazon account is missing.')
    return takeOut(context, brand, amount, wv_tip_amount, delivery)
  })

  app.post(`${REDEMPTIONS}/gift-card-redeem`, requireConfirmation, refuseUnseen, async (context) => {
    const { pid, data } = await fieldsOf(context)
    const { couple } = context.var
    // A gift can be redeemed this way only while its flag is set. The flag is cleared below, so a
    // repeated request ends in the error.
    const gift = couple.gifts.purchased.find((one) => one.id === pid && one.is_for_1to1_redemption)
    const brand = gift?.item?.product?.brand
    if (!gift || !brand) return context.json({ error: { title: 'This gift was redeemed already.' } }, 422)
    // Checked before the gift is changed, so that a missing account leaves it redeemable.
    const delivery = deliveryOf(brand, data)
    if (!delivery) return no(context, 'The Amazon account is missing.')
    // The amount is added to the balance first, and stays there if the redemption fails.
    Object.assign(gift, { is_for_1to1_redemption: false, fund_status: 'TRANSFERRED' })
    // The value comes from the stored gift, not from the request, and there is no tip.
    const payout = { brand, redemption_value: gift.itemprice, purchased_id: gift.id, ...delivery }
    return context.json({ data: payOut(couple, { ...payout, send_key: context.var.sendKey }) })
  })

  app.post(`${REDEMPTIONS}/wishvale-gives-redeem`, requireConfirmation, refuseUnseen, async (context) => {
    const { amount } = await fieldsOf(context)
    // A donation has no tip and no receiver to wait for, so it starts out as processed.
    return takeOut(context, CHARITY, amount, 0, { status: 'PROCESSED' })
  })

  app.get('/users/resources/item-redemptions/:id', (context) => {
    const item_redemption = pollRedemption(context.var.couple, Number(context.req.param('id')))
    return item_redemption
      ? context.json({ data: { item_redemption } })
      : context.json({ error: { title: 'Redemption not found' } }, 404)
  })

  /** As a page it shows the code. As JSON it contains the URL of the code or card, once it is ready. */
  app.get(`${REDEMPTIONS}/lookup/:id{\\d+}`, (context) => {
    const redemption = pollRedemption(context.var.couple, Number(context.req.param('id')))
    if (!redemption) return notFound(context)
    const { id, brand, status, redemption_value } = redemption
    const isReady = status === 'PROCESSED'
    if (wantsJson(context)) {
      // The prepaid card has a page of its own. For other brands the link is this same address,
      // which shows the code when it is opened as a page.
      const path = brand === PREPAID_CARD ? `/prepaid-card/${id}` : context.req.path
      return context.json({ data: isReady ? { certificate_link: new URL(path, context.req.url).href } : {} })
    }
    const text = isReady
      ? `Your code for $${redemption_value}: ${codeOf(redemption)}`
      : 'There is no code yet.'
    const card = classicBrands.find((one) => one.brand === brand)
    return context.html(page(`${card?.friendlyname} Gift Card`, text, `giftcard-${card?.id}`, ''))
  })
}

function massPayRoutes(app: ServiceApp): void {
  app.get('/users/mass-pay-redeem/get-the-gift-card/:type', requireConfirmation, (context) => {
    const { couple } = context.var
    const product = brandOf(context.req.param('type'))
    // Brands that exist but are not paid out this way are treated like unknown ones.
    if (!product || !MASS_PAY_BRANDS.includes(product.brand)) return notFound(context)
    return context.json({
      data: {
        giftcard: { ...product, range: { NEXT_DAY: { MIN: product.min, MAX: product.max } } },
        payout_fee: String(MASS_PAY_FEE),
        available_balance: availableBalance(couple.gifts).toFixed(2),
        email: couple.account.email,
        phone: phoneText(couple.settings.phone),
        has_active_payout_request: hasActivePayout(couple.gifts),
        lifetime_reached: isLifetimeReached(couple),
      },
    })
  })

  // Maps the last part of the path to the brand that is booked. They differ for Venmo, so the path
  // cannot be used as the brand.
  const types = { 'PAYPAL-REDEEM': 'PAYPAL-REDEEM', 'VENMOHANDLE-REDEEM': 'VENMO-REDEEM' }
  for (const [type, brand] of Object.entries(types)) {
    app.post(`/users/mass-pay-redeem/${type}`, requireConfirmation, refuseUnseen, async (context) => {
      const { reciver_info: receiver, requested_amount, wv_tip_amount } = await fieldsOf(context)
      const { couple } = context.var
      // These limits are checked before the receiver and the amount, so a couple that cannot
      // withdraw anyway learns that first.
      if (hasActivePayout(couple.gifts)) return no(context, 'Have active payout request')
      if (isLifetimeReached(couple)) return no(context, 'You have reached the limit for this payout method.')
      if (typeof receiver !== 'string' || !receiver) return no(context, 'The receiving account is missing.')
      // Starts as requested, unlike donations and Amazon cards, which are processed at once.
      return takeOut(context, brand, requested_amount, wv_tip_amount, { status: 'REQUESTED', receiver })
    })
  }
}

function prepaidCardRoutes(app: ServiceApp): void {
  app.get('/users/debit-card/get-the-card', requireConfirmation, (context) => {
    const { couple } = context.var
    const giftcard = brandOf(PREPAID_CARD)
    return context.json({
      data: {
        giftcard,
        available_balance: availableBalance(couple.gifts).toFixed(2),
        img_url: new URL(giftcard?.images[0]?.uri ?? '', context.req.url).href,
        daily_max_reached: isDailyMaxReached(couple),
      },
    })
  })

  app.post(`${REDEMPTIONS}/debit-card-redeem`, requireConfirmation, refuseUnseen, async (context) => {
    // The tip has a different name here than in the other requests. Without the right one it would
    // be undefined, and `takeOut` would refuse the amount.
    const { amount, acknowledgement, wvTipAmount } = await fieldsOf(context)
    if (isDailyMaxReached(context.var.couple)) return no(context, 'Limit')
    // Only the boolean counts; the text 'true' is refused.
    if (acknowledgement !== true) return no(context, 'The statements were not acknowledged.')
    return takeOut(context, PREPAID_CARD, amount, wvTipAmount)
  })
}

/** The withdrawals. */
export function payoutRoutes(app: ServiceApp): void {
  giftCardRoutes(app)
  massPayRoutes(app)
  prepaidCardRoutes(app)
}

/** For development and tests: sets the balance and lists all withdrawals. */
export function payoutControlRoutes(app: ServiceApp): void {
  app.on(['GET', 'POST'], '/local-service/payouts', async (context) => {
    const { couple } = context.var
    // Only POST changes anything. Both methods then return the resulting state, so a test can set
    // the balance and read it in one request.
    if (context.req.method === 'POST') arrangePayouts(couple, await fieldsOf(context))
    return context.json({
      data: { balance: availableBalance(couple.gifts), payouts: couple.gifts.redemptions },
    })
  })
}
