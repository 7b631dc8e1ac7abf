/*
 * Decides which payout brands pass the filter, which of them a balance can pay for, and which page
 * each one opens. The functions keep no state: the caller passes in the filter, the categories or
 * the balance. isAffordable builds on denominationOptions, so a fixed-price brand counts as
 * affordable only if at least one of its values can be chosen.
 */
import { WISHVALE_GIVES_CODE } from '@/shell/appConstants'
import { plainText } from '@/shell/plainText'
import type { GiftCardProduct, ProductCategory } from '@/shell/records/giftCards'
import { giftCardHelpers } from '../../rules/giftCardHelpers'
import { PAYPAL, PREPAID_CARD, VENMO } from '../../rules/payoutOrders'
import { BRAND_LIST } from '../payout/ways'

export const NEXT_DAY = 'Next Day Delivery'
export const INSTANT = 'Instant Delivery'

/** The smallest balance that a denomination may leave, except 0. */
const SMALLEST_REST = 10

export interface BrandFilter {
  category: number | null
  deliverySpeed: string
  searchQuery: string
}

export const isLowFee = ({ brand }: GiftCardProduct) => [PAYPAL, VENMO].includes(brand.toUpperCase())

export function passes(product: GiftCardProduct, { category, deliverySpeed, searchQuery }: BrandFilter) {
  // PayPal and Venmo are the next-day brands, and a brand outside the two matches any other chosen
  // speed. An empty speed or a null category does not filter.
  return (
    (!deliverySpeed || isLowFee(product) === (deliverySpeed === NEXT_DAY)) &&
    plainText(product.friendlyname).includes(plainText(searchQuery)) &&
    (category === null || product.product_categories.some(({ id }) => id === category))
  )
}

export function categoryOptions(categories: ProductCategory[]) {
  const rank = ({ name }: ProductCategory) => Number(name === 'Other')
  // Sorted as a copy, because sort would reorder the caller's array.
  return [...categories]
    .sort((one, other) => rank(one) - rank(other) || one.name.localeCompare(other.name))
    .map(({ id, name }) => ({ value: id, text: name }))
}

/** Payouts that have pages of their own, because they need more than an amount, such as a receiver. */
export function pageOf({ brand }: Pick<GiftCardProduct, 'brand'>): string {
  if (brand === PAYPAL || brand === VENMO) return `/mass-pay-redeem/${brand}`
  if (brand === PREPAID_CARD) return '/wishvale-debit-card-redeem'
  if (brand === WISHVALE_GIVES_CODE) return `/wishvale-gives-redeem/${brand}`
  return `${BRAND_LIST}/${encodeURIComponent(brand.toLowerCase())}`
}

export function isAffordable(product: GiftCardProduct, balance: number): boolean {
  const offersNothing = product.price_type === 'FIXED' && denominationOptions(product, balance).length === 0
  return !offersNothing && balance >= giftCardHelpers.getMinAmountPrice(product)
}

/**
 * With a balance of 60, the value 50 leaves 10 and stays, 55 would leave 5 and is dropped, and 60
 * takes all. Values above the balance give a negative rest and are dropped too.
 */
export const denominationOptions = (product: GiftCardProduct, balance: number) =>
  giftCardHelpers
    .denominations(product)
    .filter((value) => value === balance || balance - value >= SMALLEST_REST)
