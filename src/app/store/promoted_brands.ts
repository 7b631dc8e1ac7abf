import { defineStore } from 'pinia'
import { shallowRef } from 'vue'
import { expectShape, isNumber, isText, isTextOrNull, listOf, nullable, shape } from '@/shell/guards/shape'
import type { PromoGiftCard } from '@/shell/records/items'
import { ask } from '../requests/changes'
import { useResource } from '../requests/useResource'

const areBrands = listOf(
  shape<PromoGiftCard>({
    id: isNumber,
    name: isTextOrNull,
    gcbrand_id: isNumber,
    image_src: isText,
    promo_position: nullable(isNumber),
    brand: shape<PromoGiftCard['brand']>({
      brand: isText,
      displayname: isTextOrNull,
      friendlyname: isTextOrNull,
      brand_group: isTextOrNull,
    }),
  }),
)

/** The gift card brands that are currently promoted. */
export const usePromotedBrandsStore = defineStore('promoted_brands', () => {
  const brands = shallowRef<PromoGiftCard[]>([])
  const resource = useResource(
    'promoted_brands',
    {},
    {
      request: () => ask('/api/register-for-more-gifts'),
      store: ({ data }) => void (brands.value = expectShape(data || [], areBrands, 'a list of brands')),
    },
  )
  return { brands, ...resource }
})
