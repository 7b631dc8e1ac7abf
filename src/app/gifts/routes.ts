/*
 * These are the routes of the gifts area, each joining a path to its metadata and to a page that
 * is imported only when the route is visited. The payout paths outside /gifts carry the same
 * metadata, so they belong to the same navigation tab.
 */
import type { RouteMeta } from 'vue-router'
import { screen } from '../common/routing/screen'

/**
 * Routes share this one object. The first route spreads it into a new one, so that its extra flag
 * does not reach the others.
 */
const gifts: RouteMeta = { navigationTab: 'gifts' }

/**
 * BRAND_LIST and YOUR_GIFT_CARDS in payout/ways.ts repeat two of these paths and must change with
 * them.
 */
export const giftRoutes = [
  screen('/gifts', 'Gifts', { ...gifts, preferWV1Link: true }, () => import('./received/GiftsPage.vue')),
  screen('/gifts/bank-activity', 'Bank Activity', gifts, () => import('./activity/BankActivity.vue')),
  screen(
    '/gifts/stripe-bank-activity',
    'Stripe Bank Activity',
    gifts,
    () => import('./activity/StripeBankActivity.vue'),
  ),
  screen(
    '/gifts/your-gift-cards',
    'Your Gift Cards',
    gifts,
    () => import('./giftCards/YourGiftCardsPage.vue'),
  ),
  screen(
    '/gifts/gift-card-redeem/:PURCHASED',
    'Redeem Gift Card',
    gifts,
    () => import('./giftCards/GiftCardRedeem.vue'),
  ),
  screen(
    '/gifts/balance/brands',
    'RedeemGiftCardsList',
    gifts,
    () => import('./giftCards/RedeemGiftCardsList.vue'),
  ),
  screen('/gifts/balance/brands/:BRAND', undefined, gifts, () => import('./giftCards/RedeemBalance.vue')),
  screen('/mass-pay-redeem/:TYPE', undefined, gifts, () => import('./massPay/MassPayRedeem.vue')),
  screen('/wishvale-debit-card-redeem', undefined, gifts, () => import('./prepaidCard/DebitCardRedeem.vue')),
  screen('/wishvale-gives-redeem/:TYPE', undefined, gifts, () => import('./charity/WvGivesRedeemPage.vue')),
]
