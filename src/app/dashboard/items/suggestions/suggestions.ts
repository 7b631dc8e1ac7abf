import { isSet } from '@/shell/guards/shape'
import type { PromoGiftCard, RegistryItem, SampleItem } from '@/shell/records/items'
import { itemImages } from '../../../addresses/itemImages'
import { cdnu } from '../../../addresses/urlFilters'

/** A suggested gift, which can be added with one tap. */
export interface SuggestionCard {
  key: string
  name: string
  /** "EXPERIENCE", "PRODUCT", or "giftcard" for a promoted brand. */
  type: string
  image_src: string
  added: boolean
  orderid: number
  sample_item_id: number
  /** The key of a promoted brand. */
  sku_group?: string | null
}

type Payment = { countrycode: string; currencycode: string }
type Listed = Pick<RegistryItem, 'name' | 'product' | 'deleted_during_setup'>

const requiredItemCount = 16
const MOST_BRANDS_ON_A_PAGE = 4

const isExperience = ({ type }: Pick<SampleItem, 'type'>) => type === 'EXPERIENCE'
const byOrder = (one: SuggestionCard, other: SuggestionCard) => one.orderid - other.orderid

export function sampleItemAlreadyAdded(sample: SampleItem, items: Listed[]): boolean {
  return items.some(({ name, product }) =>
    isExperience(sample)
      ? name === sample.name
      : sample.product_id !== null && product?.id === sample.product_id,
  )
}

function promoItemAlreadyAdded({ sku_group }: SuggestionCard, items: Listed[]): boolean {
  if (!sku_group) return false
  return items.some(({ product }) => (product?.brand_group || product?.sku_group) === sku_group)
}

/** Without the gifts that were deleted during the set-up. */
const onRegistry = (items: Listed[]) => items.filter((item) => !isSet(item.deleted_during_setup))

/** Whether the couple has this gift, no matter on which phone it was added. */
export function isOnRegistry(card: SuggestionCard, samples: SampleItem[], items: Listed[]): boolean {
  const registered = onRegistry(items)
  if (card.type === 'giftcard') return promoItemAlreadyAdded(card, registered)
  const sample = samples.find(({ id }) => id === card.sample_item_id)
  return sample !== undefined && sampleItemAlreadyAdded(sample, registered)
}

/** Gift cards and products are available in US dollars only. */
function offeredSamples(samples: SampleItem[], { countrycode, currencycode }: Payment): SampleItem[] {
  return countrycode === 'US' && currencycode === 'USD' ? samples : samples.filter(isExperience)
}

const sampleCard = (sample: SampleItem, added: boolean): SuggestionCard => ({
  key: `sample-${sample.id}`,
  name: sample.name,
  type: sample.type,
  image_src: sample.image_uri ? cdnu(sample.image_uri) : itemImages.imageURL(null),
  added,
  orderid: sample.orderid,
  sample_item_id: sample.id,
})

const brandCard = (promo: PromoGiftCard): SuggestionCard => ({
  key: `featured-${promo.id}`,
  name: promo.name || promo.brand.displayname || promo.brand.friendlyname || promo.brand.brand,
  type: 'giftcard',
  image_src: promo.image_src,
  added: false,
  orderid: promo.promo_position,
  sample_item_id: promo.gcbrand_id,
  sku_group: promo.brand.brand_group,
})

/** Gifts that are already on the registry come first. */
export function popularCards(samples: SampleItem[], items: Listed[], payment: Payment): SuggestionCard[] {
  return offeredSamples(samples, payment)
    .map((sample) => sampleCard(sample, sampleItemAlreadyAdded(sample, items)))
    .sort((one, other) => Number(other.added) - Number(one.added) || byOrder(one, other))
    .slice(0, requiredItemCount)
}

export interface MoreGifts {
  promoItems: SuggestionCard[]
  organicItems: SuggestionCard[]
}

/** Promoted brands and suggested gifts that are not on the registry yet, without duplicate brands. */
export function moreGifts(
  brands: PromoGiftCard[],
  samples: SampleItem[],
  items: Listed[],
  payment: Payment,
): MoreGifts {
  const registered = onRegistry(items)
  const promotedCodes = brands.map(({ brand }) => brand.brand)
  const allItems = offeredSamples(samples, payment).filter(
    (sample) => !sampleItemAlreadyAdded(sample, registered),
  )
  return {
    promoItems: brands
      .map(brandCard)
      .filter((card) => !promoItemAlreadyAdded(card, registered))
      .sort(byOrder),
    organicItems: allItems
      .filter(({ sku }) => sku === null || !promotedCodes.includes(sku))
      .map((sample) => sampleCard(sample, false))
      .sort(byOrder),
  }
}

/** A card without a suggestion links to the form for a new item. */
export type Place = SuggestionCard | undefined

/** Every page starts with up to four brands, followed by suggestions and then by empty cards. */
export function generatePages({ promoItems, organicItems }: MoreGifts, size: number): Place[][] {
  const brandPlaces = Math.min(MOST_BRANDS_ON_A_PAGE, size)
  const count = Math.max(1, Math.ceil((promoItems.length + organicItems.length) / size))
  let taken = 0
  return Array.from({ length: count }, (_, page) => {
    const brands = promoItems.slice(page * brandPlaces, (page + 1) * brandPlaces)
    const suggestions = organicItems.slice(taken, taken + size - brands.length)
    taken += suggestions.length
    return Array.from({ length: size }, (_, place) => [...brands, ...suggestions][place])
  })
}
