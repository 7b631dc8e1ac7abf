import { defineStore } from 'pinia'
import { shallowReactive, toRefs } from 'vue'
import { expectShape, isBoolean, isNumber, listOf, shape } from '@/shell/guards/shape'
import type { DisplayCategory, GiftCardProduct, ProductCategory } from '@/shell/records/gifts'
import { hydrate } from '../requests/resources'
import { useResource } from '../requests/useResource'
import { isCategory, isGiftCardProduct } from '../rules/giftCardHelpers'

const noCatalogue = () => ({
  products: [] as GiftCardProduct[],
  display_categories: [] as DisplayCategory[],
  product_categories: [] as ProductCategory[],
  /** In dollars. */
  available_balance: 0,
  /** The id of the prepaid card. */
  daily_max_reached: false,
  /** Whether a payout to PayPal or Venmo is in progress. */
  have_active_masspayout: false,
})

const isCatalogue = shape<ReturnType<typeof noCatalogue>>({
  products: listOf(isGiftCardProduct),
  display_categories: listOf(isCategory),
  product_categories: listOf(isCategory),
  available_balance: isNumber,
  daily_max_reached: isBoolean,
  have_active_masspayout: isBoolean,
})

/** The brands that the balance can be redeemed for, and the current limits. */
export const useProductsStore = defineStore('products', () => {
  const state = shallowReactive(noCatalogue())
  const resource = useResource('products', state, {
    store: ({ data }) => hydrate(state, expectShape(data, isCatalogue, 'a catalogue of gift cards')),
  })

  const filterByCategories = (displayCategory: number, productCategory: number | null) =>
    state.products.filter(
      (product) =>
        product.display_category?.includes(displayCategory) &&
        (productCategory === null || product.product_categories.some(({ id }) => id === productCategory)),
    )

  return { ...toRefs(state), ...resource, filterByCategories }
})
