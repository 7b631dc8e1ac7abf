import { defineStore } from 'pinia'
import { shallowReactive, toRefs } from 'vue'
import { readAs } from '@/shell/guards/shape'
import { giftCardCatalogue } from '@/shell/records/giftCards'
import { hydrate } from '../requests/resources'
import { useResource } from '../requests/useResource'

/** The brands that the balance can be redeemed for, and the current limits. */
export const useProductsStore = defineStore('products', () => {
  const state = shallowReactive(giftCardCatalogue.empty())
  const resource = useResource('products', state, {
    store: ({ data }) => hydrate(state, readAs(data, giftCardCatalogue.check, 'a catalogue of gift cards')),
  })

  const filterByCategories = (displayCategory: number, productCategory: number | null) =>
    state.products.filter(
      (product) =>
        product.display_category?.includes(displayCategory) &&
        (productCategory === null || product.product_categories.some(({ id }) => id === productCategory)),
    )

  return { ...toRefs(state), ...resource, isLive: true, filterByCategories }
})
