/*
 * Selects, orders and looks up gift-card brands, works out the amounts a card is sold in, and
 * words the age of a moment. The functions keep no state and leave the lists they are given
 * unchanged, because each sort works on a filtered or spread copy. Lookups and amounts use `null`
 * for "nothing to offer".
 */
import { isSameText } from '@/shell/forms/values'
import type { ClassicBrand } from '@/shell/records/classicGifts'

const LEAST = 25
const MOST = 2000
const OTHER = 'Other'

/**
 * Gives 0 for equal texts, which lets `sortBrandsByCategory` go on to the brand with `||`.
 */
const byText = (one: string, other: string) => (one < other ? -1 : Number(one > other))

type OfferedBrand = Pick<ClassicBrand, 'active' | 'product_type' | 'product_categories' | 'orderid'>

const isOnSale = ({ active, product_type }: OfferedBrand) =>
  Boolean(active) && ['BALANCE', 'DESIGNATED'].includes(product_type)

/** The brands of a category, or of "all". */
export const filterAndSortGCBrands = <Brand extends OfferedBrand>(brands: Brand[], category: string) =>
  brands
    .filter(
      (brand) => isOnSale(brand) && (category === 'all' || brand.product_categories?.includes(category)),
    )
    .sort((one, other) => parseInt(one.orderid, 10) - parseInt(other.orderid, 10))

/**
 * Only brands on sale count, so no category comes up empty. "Other" is taken out before sorting
 * and put back last.
 */
export function getGCBrandCategories(brands: OfferedBrand[]): string[] {
  const all = new Set(brands.filter(isOnSale).flatMap(({ product_categories }) => product_categories ?? []))
  const hasOther = all.delete(OTHER)
  return [...[...all].sort(byText), ...(hasOther ? [OTHER] : [])]
}

/** The first brand with the code, in any letter case; `null` if that is an experience. */
export function findBrandByName(brands: ClassicBrand[], code: string): ClassicBrand | null {
  // The first match decides: if it is an experience, a later card with the same code is not
  // considered.
  const found = brands.find(({ brand }) => isSameText(brand, code))
  return found && !['EXPERIENCE', 'TARGET_EXPERIENCE'].includes(found.product_type) ? found : null
}

export function findBrandByImageId(brands: ClassicBrand[], id: number | string): ClassicBrand | null {
  // Compared as text, so 9 finds "9".
  const found = brands.find(({ imageid }) => String(imageid) === String(id))
  return found?.product_type === 'BALANCE' ? found : null
}

/**
 * Unlike `filterAndSortGCBrands`, this keeps inactive brands and leaves out `DESIGNATED` ones.
 */
export const sortBrandsByCategory = (brands: ClassicBrand[]) =>
  brands
    .filter(({ product_type }) => product_type === 'BALANCE')
    .sort((one, other) => byText(one.category, other.category) || byText(one.brand, other.brand))

/** The denominations of a gift card; `null` if the server has sent none. */
export function getGCAmounts(
  range?: { start: number; end: number }[] | null,
  listed?: { value: string | number }[] | null,
): number[] | null {
  // Only the first range counts, and it takes precedence over `listed`.
  const [limits] = range ?? []
  if (limits) {
    // The start is also the step. From 10 to 100 the step is raised to 25, which gives 25, 50, 75
    // and 100; an end below the step gives an empty list.
    const step = Math.max(limits.start, LEAST)
    const count = Math.max(0, Math.floor(Math.min(limits.end, MOST) / step))
    return Array.from({ length: count }, (_, index) => step * (index + 1))
  }
  if (!listed) return null
  const amounts = listed.map(({ value }) => parseInt(String(value), 10))
  // Everything from the first excessive amount on is dropped, even smaller ones: 25, 50, 2500, 100
  // becomes 25, 50.
  const tooMuch = amounts.findIndex((amount) => amount > MOST)
  return tooMuch < 0 ? amounts : amounts.slice(0, tooMuch)
}

/**
 * Must run from the largest to the smallest, as `timeSince` takes the first unit that fits.
 */
const units: [seconds: number, english: string, spanish: string][] = [
  [31_536_000, 'year', 'año'],
  [604_800, 'week', 'semana'],
  [86_400, 'day', 'día'],
  [3_600, 'hour', 'hora'],
  [60, 'minute', 'minuto'],
]

/** Such as "3 days ago" or "hace 3 días", in the largest suitable unit up to weeks. */
export function timeSince(moment: number, isSpanish = false): string {
  const seconds = Math.floor((Date.now() - moment) / 1000)
  const [length, english, spanish] = units.find(([length]) => seconds >= length) ?? [1, 'second', 'segundo']
  // Rounds down: 40 days are 5.7 weeks and read "5 weeks ago".
  const count = Math.floor(seconds / length)
  const unit = (isSpanish ? spanish : english) + (count > 1 ? 's' : '')
  return isSpanish ? `hace ${count} ${unit}` : `${count} ${unit} ago`
}
