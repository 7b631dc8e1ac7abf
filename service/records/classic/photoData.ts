import type { PhotoUserData } from '@/shell/records/classicPhotos'
import type { Couple } from '../couple'
import { slideshowOf } from '../photos'

/** The photos and the upload URLs for the classic pages. */
export const photoData = (couple: Couple, origin: string): PhotoUserData => ({
  slideshowPhotos: slideshowOf(couple, origin),
  photo_url_photos: '/SendInfo/photoupload?j=1',
  cover_photo_url: '/SendInfo/coverupload?j=1',
  update_photo_url: '/SendInfo/updatephotoupload?j=1',
  item_photo_url: '/SendInfo/itemphoto?j=1',
  image_upload_email: `photos+${couple.account.id}@wishvale.example`,
})
