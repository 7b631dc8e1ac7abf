import type { GiftCardProduct } from '@/shell/records/giftCards'
import type { RegistryItem } from '@/shell/records/items'
import { WV } from '@/shell/session/wv'
import { onMainSite } from '../addresses/screens'
import { PAYPAL, VENMO } from './payoutOrders'

/** The limits of a redemption, in dollars. */
const FLOOR = 5
const CAP = 1500

const PAYOUT_BRANDS = [PAYPAL, VENMO]

type Priced =
  Partial<Pick<GiftCardProduct, 'price_type' | 'range' | 'fixed' | 'min' | 'max'>> | null | undefined

/** The lowest and the highest amount. If no denomination is available, the lowest is greater than the highest. */
function boundsOf(product: Priced): [lowest: number, highest: number] {
  if (product?.price_type === 'MIN_MAX') {
    const max = product.max ?? CAP
    return [max > FLOOR ? Math.max(product.min ?? FLOOR, FLOOR) : max, Math.min(max, CAP)]
  }
  if (product?.price_type !== 'RANGE' && product?.price_type !== 'FIXED') return [FLOOR, CAP]
  const range = product.range?.[0]
  if (range) return [Math.max(range.start, FLOOR), Math.min(range.end, CAP)]
  if (!product.fixed) return [FLOOR, CAP]
  const values = product.fixed.map(({ value }) => value)
  return [
    values.find((value) => value >= FLOOR) ?? FLOOR,
    values.reverse().find((value) => value <= CAP) ?? 0,
  ]
}

/** The URL of a brand's picture; without a file name, that of a generic gift card. */
export const faceplateURL = (file?: string | null) =>
  onMainSite(`/_assets/images/giftcard/brands/${file || 'giftcard.png'}`)

export const giftCardHelpers = {
  imageURL({ brand, faceplate_link, images }: GiftCardProduct): string {
    if (PAYOUT_BRANDS.includes(brand)) return faceplateURL(faceplate_link)
    return images[0] ? `${WV.cdnu ?? ''}${images[0].uri}` : `${WV.cdn ?? ''}/assets/img/items/default.jpg`
  },

  /** The brands on the couple's registry, and the others. */
  partitionBySelectedItems(
    products: GiftCardProduct[],
    items: Pick<RegistryItem, 'product'>[],
  ): [selected: GiftCardProduct[], others: GiftCardProduct[]] {
    const groups = new Set(items.flatMap(({ product }) => product?.brand_group ?? []))
    const isSelected = ({ sku_group }: GiftCardProduct) => sku_group !== null && groups.has(sku_group)
    return [products.filter(isSelected), products.filter((product) => !isSelected(product))]
  },

  getMinAmountPrice: (product: Priced) => boundsOf(product)[0],
  getMaxAmountPrice: (product: Priced) => boundsOf(product)[1],

  /** The denominations within the limits. Without any, the product is not available. */
  denominations(product: Priced): number[] {
    const [lowest, highest] = boundsOf(product)
    return (product?.fixed ?? [])
      .map(({ value }) => value)
      .filter((value) => value >= lowest && value <= highest)
  },
}
