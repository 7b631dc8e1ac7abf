import { defineStore } from 'pinia'
import { computed, shallowReactive } from 'vue'
import type { DisplayCategory, GiftCardProduct, ProductCategory } from '@/shell/records/gifts'
import { forceFlag } from '../requests/forceFlag'
import { useResource } from '../requests/useResource'

/** The brands that the wallet can be redeemed to, and what the wallet allows right now. */
export const useProductsStore = defineStore('products', () => {
  const state = shallowReactive({
    products: [] as GiftCardProduct[],
    display_categories: [] as DisplayCategory[],
    product_categories: [] as ProductCategory[],
    available_balance: 0,
    daily_max_reached: false,
    have_active_masspayout: false,
  })
  const resource = useResource('products', state)

  return {
    ...resource,
    products: computed(() => state.products),
    displayCategories: computed(() => state.display_categories),
    productCategories: computed(() => state.product_categories),
    /** Brands seldom change, so they are fetched again only on demand. */
    async load(force?: unknown): Promise<true> {
      return !forceFlag(force) && resource._ts.value > 0 ? true : resource.load()
    },
    allGiftcards: computed(() => state.products),
    filterByCategories: computed(
      () => (displayCategory: number, productCategory: number | null) =>
        state.products.filter(
          (product) =>
            product.display_category?.includes(displayCategory) &&
            (productCategory === null || product.product_categories.some(({ id }) => id === productCategory)),
        ),
    ),
    availableBalance: computed(() => Number(state.available_balance)),
    dailyMaxReached: computed(() => state.daily_max_reached),
    haveActiveMasspayout: computed(() => state.have_active_masspayout),
  }
})
