/** A photo of the couple's slideshow; its addresses are made by `photoAddress`. */
export interface SlideshowPhoto {
  id: number
  /** Tells the service which photo is cut. */
  orderid: number
  urlPrefix: string
  urlImageId: string
  /** Background position of its tile; empty for the middle. */
  style: string
}

/** The part of the couple's record that the photo screens read. */
export interface PhotoUserData {
  slideshowPhotos: SlideshowPhoto[]
  /** Where pictures are uploaded to: for the slideshow, the page's cover, and messages and updates. */
  photo_url_photos: string
  cover_photo_url: string
  update_photo_url: string
  /** Photos that the couple sends here join its slideshow. */
  image_upload_email: string
}

/** A picture that the service has stored. */
export interface UploadedFile {
  /** Of a photo of the slideshow. */
  id?: number
  /** Of any other picture; empty or zero when it was refused. */
  name?: string | number
  url: string
}
