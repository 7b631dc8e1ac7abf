import { stripePage, wePayAccounts, wePayWindow } from '../records/bankActivity'
import { brands, displayCategories, productCategories } from '../records/brands'
import { balanceAccounts, walletBalance } from '../records/gifts'
import type { ServiceApp } from '../service'
import { ownRecord } from './answers'

export function giftRoutes(app: ServiceApp): void {
  ownRecord(app, 'purchased', ({ gifts }) => ({ purchased: gifts.purchased }))
  ownRecord(app, 'accounts', ({ gifts }) => ({ accounts: balanceAccounts(gifts) }))
  ownRecord(app, 'item_redemptions', ({ gifts }) => ({ item_redemptions: gifts.redemptions }))
  ownRecord(app, 'products', ({ gifts }) => ({
    products: brands,
    display_categories: displayCategories,
    product_categories: productCategories,
    available_balance: walletBalance(gifts),
    daily_max_reached: false,
    have_active_masspayout: gifts.redemptions.some(({ status }) => status === 'REQUESTED'),
  }))

  app.get('/users/resources/item-redemptions/:id', (context) => {
    const id = Number(context.req.param('id'))
    const item_redemption = context.var.couple.gifts.redemptions.find((redemption) => redemption.id === id)
    return item_redemption
      ? context.json({ data: { item_redemption } })
      : context.json({ error: { title: 'Redemption not found' } }, 404)
  })

  app.get('/users/resources/users/:user/bank-activity-by-date', (context) => {
    const { date, payment_wepay_clear_id: account } = context.req.query()
    const bank_activity = wePayWindow(
      context.var.couple.gifts.purchased,
      Number(date) || Date.now(),
      account === undefined ? undefined : Number(account),
    )
    return context.json({ data: { bank_activity, accounts: wePayAccounts() } })
  })

  app.get('/users/resources/users/:user/payment-reporting', (context) => {
    const { next, previous } = context.req.query()
    return context.json({
      data: { bank_activity: stripePage(context.var.couple.gifts.purchased, next, previous) },
    })
  })
}
