import { momentOf } from '@/shell/days'
import type { CoverModuleData, SiteModule } from '@/shell/records/site'

const DOUBLED_GIFTS_START = Date.UTC(2024, 6, 1)
const DEFAULT_COVERS = '/assets/img/destinations-default-covers/'

/** The promotion that doubles gifts is for weddings from 1 July 2024 on. */
export const isInDoubledGiftsTime = (date: unknown): boolean => momentOf(date) >= DOUBLED_GIFTS_START

/**
 * Whether the cover of the website has a photo of the couple's own. A default picture of the destination does not
 * count.
 */
export function hasCoverPhoto(cover: Pick<SiteModule, 'module_data'> | undefined): boolean {
  const { module_image_urls, slideshow_urls } = (cover?.module_data ?? {}) as CoverModuleData
  const original = module_image_urls?.original ?? ''
  const hasOwnCover = original !== '' && !original.includes(DEFAULT_COVERS)
  return hasOwnCover || Boolean(slideshow_urls?.[0]?.original)
}
