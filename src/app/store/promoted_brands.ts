import { defineStore } from 'pinia'
import { shallowRef } from 'vue'
import { readAs, listOf } from '@/shell/guards/shape'
import { isPromoGiftCard, type PromoGiftCard } from '@/shell/records/items'
import { ask } from '../requests/changes'
import { useResource } from '../requests/useResource'

const areBrands = listOf(isPromoGiftCard)

/** The gift card brands that are currently promoted. */
export const usePromotedBrandsStore = defineStore('promoted_brands', () => {
  const brands = shallowRef<PromoGiftCard[]>([])
  const resource = useResource(
    'promoted_brands',
    {},
    {
      request: () => ask('/api/register-for-more-gifts'),
      store: ({ data }) => void (brands.value = readAs(data || [], areBrands, 'a list of brands')),
    },
  )
  return { brands, ...resource }
})
