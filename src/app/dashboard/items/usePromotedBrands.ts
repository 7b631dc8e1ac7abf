/*
 * Fetches the promoted brands into a reactive object that each caller gets for itself, so nothing
 * is shared between callers.
 */
import { reactive } from 'vue'
import { expectShape, isNumber, isRecord, isText, listOf, shape } from '@/shell/guards/shape'
import type { PromoGiftCard } from '@/shell/records/items'
import { apiClient } from '../../requests/apiClient'

const isBrandList = listOf(
  shape<PromoGiftCard>({
    id: isNumber,
    gcbrand_id: isNumber,
    image_src: isText,
    brand: (brand): brand is PromoGiftCard['brand'] => isRecord(brand),
  }),
)

/** The gift-card brands that the service promotes at the moment. */
export function usePromotedBrands() {
  const promoted = reactive({
    _ts: 0,
    register_for_more_gifts: [] as PromoGiftCard[],
    async load() {
      const { data } = await apiClient.get<unknown>('/api/register-for-more-gifts', { timeout: 30_000 })
      // An empty body counts as no brands.
      promoted.register_for_more_gifts = expectShape(data || [], isBrandList, 'a list of brands')
      // Set after the check has passed: a first load that fails leaves 0 here, so the next ensure
      // asks again.
      promoted._ts = Date.now()
    },
    ensure: async (): Promise<unknown> => promoted._ts > 0 || promoted.load(),
  })
  return promoted
}
