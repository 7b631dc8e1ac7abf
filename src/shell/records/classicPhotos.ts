/** A photo of the couple's slideshow. `photoAddress` returns its URLs. */
export interface SlideshowPhoto {
  id: number
  /** Identifies the photo in crop requests. */
  orderid: number
  urlPrefix: string
  urlImageId: string
  /** Background position of its tile; empty for the middle. */
  style: string
}

/** The fields of the couple's record for the photo screens. */
export interface PhotoUserData {
  slideshowPhotos: SlideshowPhoto[]
  /** The upload URLs: for the slideshow, for the cover, and for messages and updates. */
  photo_url_photos: string
  cover_photo_url: string
  update_photo_url: string
  /** Photos that the couple sends here join its slideshow. */
  image_upload_email: string
}

/** A picture that was stored on the server. */
export interface UploadedFile {
  /** Of a photo of the slideshow. */
  id?: number
  /** Of any other picture; empty or zero when it was refused. */
  name?: string | number
  url: string
}
