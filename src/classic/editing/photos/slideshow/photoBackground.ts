import type { SlideshowPhoto } from '@/shell/records/classicPhotos'
import { photoAddress } from '../../../shell/tools/pictures'

/** Styles for a photo as a background that shows its selected part. */
export const photoBackground = (photo: SlideshowPhoto, size: 't' | 'l') => ({
  backgroundImage: `url("${encodeURI(photoAddress(photo, size))}")`,
  backgroundPosition: photo.style || 'center center',
})
