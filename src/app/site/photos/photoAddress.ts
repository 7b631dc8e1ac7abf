import type { SiteImageUrls } from '@/shell/records/site'
import { cdn, cdnu } from '../../addresses/urlFilters'

const SIZES = ['thumbnail', 'mobile', 'tablet', 'desktop', 'original'] as const

/** The URL of a section's picture: a default one or an upload. */
export const photoAddress = (address: string) => cdnu(cdn(address))

/** The URL of a picture in this size, or in the next one that exists, preferably a larger one. */
export function addressIn(size: keyof SiteImageUrls, urls: SiteImageUrls): string {
  const place = SIZES.indexOf(size)
  const sizes = [...SIZES.slice(place), ...SIZES.slice(0, place).reverse()]
  return photoAddress(sizes.map((one) => urls[one]).find(Boolean) ?? '')
}
