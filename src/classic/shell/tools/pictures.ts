import { App } from '../app'

type PictureId = string | number

/** Addresses of the pictures that the couple has uploaded for items, by id. */
export const uploadedRegItemImages: Record<PictureId, string> = {}

const regImageCache = new Map<string, string>()

function catalogueThumbnail(id: PictureId): string | undefined {
  if (regImageCache.size === 0) {
    for (const picture of Object.values(App.userData.registryItemImages ?? {}).flat()) {
      regImageCache.set(String(picture.id), picture.thumburl)
    }
  }
  return regImageCache.get(String(id))
}

/** Address of an item's picture, or "" when there is none. */
export function getImageUrlForId(id: PictureId | null | undefined): string {
  if (!id) return ''
  const thumbnail = catalogueThumbnail(id)
  return uploadedRegItemImages[id] || (thumbnail ? App.cloudDomainForAWS + thumbnail : '')
}
