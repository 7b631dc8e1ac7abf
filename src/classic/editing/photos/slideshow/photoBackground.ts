import type { SlideshowPhoto } from '@/shell/records/classicPhotos'
import { photoAddress } from '../../../shell/tools/pictures'

/** A photo as a background that shows the part the couple has chosen. */
export const photoBackground = (photo: SlideshowPhoto, size: 't' | 'l') => ({
  backgroundImage: `url("${encodeURI(photoAddress(photo, size))}")`,
  backgroundPosition: photo.style || 'center center',
})
