import { stripePage, wePayAccounts, wePayWindow } from '../records/money/bankActivity'
import { brands, displayCategories, productCategories } from '../records/money/brands'
import { balanceAccounts, purchasedGifts, availableBalance } from '../records/money/gifts'
import { hasActivePayout, isDailyMaxReached } from '../records/money/payouts'
import type { ServiceApp } from '../app'
import { ownRecord } from './answers'

export function giftRoutes(app: ServiceApp): void {
  ownRecord(app, 'purchased', ({ gifts }) => ({ purchased: purchasedGifts(gifts) }))
  ownRecord(app, 'accounts', ({ gifts }) => ({ accounts: balanceAccounts(gifts) }))
  app.get('/users/resources/users/:user/item_redemptions', (context) => {
    const { couple, session } = context.var
    const { redemptions } = couple.gifts
    if (session) session.newestRedemption = Math.max(0, ...redemptions.map(({ id }) => id))
    // Each entry contains its `send_key`, so that the app can recognise a missing one. The samples have one, too.
    const item_redemptions = redemptions.map((one) => ({
      ...one,
      send_key: one.send_key ?? `sample-${one.id}`,
    }))
    return context.json({ data: { item_redemptions } })
  })
  ownRecord(app, 'products', ({ gifts, payouts }) => ({
    products: brands,
    display_categories: displayCategories,
    product_categories: productCategories,
    available_balance: availableBalance(gifts),
    daily_max_reached: isDailyMaxReached({ gifts, payouts }),
    have_active_masspayout: hasActivePayout(gifts),
  }))

  app.get('/users/resources/users/:user/bank-activity-by-date', (context) => {
    const { date, payment_wepay_clear_id: account } = context.req.query()
    const { purchased } = context.var.couple.gifts
    const bank_activity = wePayWindow(
      purchased,
      Number(date) || Date.now(),
      account === undefined ? undefined : Number(account),
    )
    return context.json({ data: { bank_activity, accounts: wePayAccounts(purchased) } })
  })

  app.get('/users/resources/users/:user/payment-reporting', (context) => {
    const { next, previous } = context.req.query()
    return context.json({
      data: { bank_activity: stripePage(context.var.couple.gifts.purchased, next, previous) },
    })
  })
}
