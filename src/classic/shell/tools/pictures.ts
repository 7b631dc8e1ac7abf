import type { SlideshowPhoto } from '@/shell/records/classicPhotos'
import { computed, ref } from 'vue'
import { App } from '../app'

type PictureId = string | number

/** The URLs of the couple's uploaded item pictures, by id. Replaced by every load. */
export const uploadedRegItemImages = ref<Record<PictureId, string>>({})

const stockThumbnails = computed(() => {
  const pictures = Object.values(App.userData.registryItemImages ?? {}).flat()
  return new Map(pictures.map(({ id, thumburl }) => [String(id), thumburl]))
})

/** The URL of an item's picture, or "" if there is none. */
export function getImageUrlForId(id: PictureId | null | undefined): string {
  if (!id || id === '0') return ''
  const thumbnail = stockThumbnails.value.get(String(id))
  return uploadedRegItemImages.value[id] || (thumbnail ? App.cloudDomainForAWS + thumbnail : '')
}

/** The URL of a photo of the slideshow, as a thumbnail, small, medium or large. */
export const photoAddress = ({ urlPrefix, urlImageId }: SlideshowPhoto, size: 't' | 's' | 'm' | 'l') =>
  `${urlPrefix}${urlImageId}_${size}.jpg`

/** The URL of the uncropped photo. */
export const wholePhotoAddress = ({ urlPrefix, urlImageId }: SlideshowPhoto) =>
  `${urlPrefix}/o${urlImageId}_o.jpg`
