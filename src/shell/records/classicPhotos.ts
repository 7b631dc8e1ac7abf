import {
  isIdOrNull,
  isNumber,
  isText,
  listOf,
  shape,
  shownListOf,
  type Checked,
  type CheckedFields,
} from '../guards/shape'

/** A photo of the couple's slideshow. `photoAddress` returns its URLs. */
const isSlideshowPhoto = shape({
  id: isNumber,
  /** Identifies the photo in crop requests. */
  orderid: isIdOrNull,
  urlPrefix: isText,
  urlImageId: isText,
  /** Background position of its tile; empty for the middle. */
  style: isText,
})
export type SlideshowPhoto = Checked<typeof isSlideshowPhoto>

export const arePhotos = listOf(isSlideshowPhoto)

/** The fields of the couple's record for the photo screens. */
export const photoUserData = {
  slideshowPhotos: shownListOf(isSlideshowPhoto),
  /** The upload URLs: for the slideshow, for the cover, for messages and updates, and for items. */
  photo_url_photos: isText,
  cover_photo_url: isText,
  update_photo_url: isText,
  item_photo_url: isText,
  /** Photos that the couple sends here join its slideshow. */
  image_upload_email: isText,
}
export type PhotoUserData = CheckedFields<typeof photoUserData>

/** A picture that was stored on the server. */
export interface UploadedFile {
  /** Of a photo of the slideshow. */
  id?: number
  /** Of any other picture; empty or zero when it was refused. */
  name?: string | number
  url: string
}
