import { productAnalytics, tagManagerQueue } from '@/platform/tracking/analytics'
import { NO_TRACE, type IfLost } from '@/shell/changes/confirmed'
import { expectShape, isNumber, isText, shape } from '@/shell/guards/shape'
import type { SiteImage, SiteImageUrls } from '@/shell/records/site'
import { cropOf, type Framing, type Geometry } from '@/ui/photos/framing'
import { sendChange } from '../requests/changes'

/** Height over width of the frames that the website's photos are cut to. */
export const BACKDROP_RATIO = 0.53
export const PROFILE_RATIO = 0.6515

/** A photo as the photo editor hands it over. */
export interface FramedPhoto {
  /** The file, or the address of a photo that the service has already. */
  source: Blob | string
  geometry: Geometry
  framing: Framing
  opacity: number
  /** Of the stored photo that the editor began with. */
  imageId?: number | null
  /** Of the ready-made cover that the editor began with. */
  coverImage?: string
  isPremade: boolean
  changeView: boolean
  overlayText?: string
}

/** What can be shown of a photo while it is saved; a new slide goes up uncut. */
export type SavingPhoto = Pick<FramedPhoto, 'source'> & Partial<FramedPhoto>

export const isSiteImageUrls = shape<SiteImageUrls>({
  mobile: isText,
  tablet: isText,
  desktop: isText,
  original: isText,
  thumbnail: isText,
})

const isUploadReply = shape<{ data: { site_image: SiteImage } }>({
  data: shape({ site_image: shape<SiteImage>({ id: isNumber, urls: isSiteImageUrls }) }),
})

function formOf(photo: FramedPhoto, moduleKey: string): FormData {
  const { source, geometry, framing } = photo
  const isSlide = geometry.aspectRatio === PROFILE_RATIO
  const crop = cropOf(geometry, framing)
  // The service expects the words "null" and "undefined" for what is missing.
  const fields = {
    scale_factor: framing.scaleFactor,
    offset_x_fraction: framing.offsetX,
    offset_y_fraction: framing.offsetY / geometry.aspectRatio,
    check_premade: photo.isPremade,
    coverImg: photo.coverImage ?? null,
    profile: isSlide,
    ...(photo.imageId && { image_id: photo.imageId }),
    ...(isSlide && { from_slideshow: 1 }),
    top_left_x: crop.left,
    top_left_y: crop.top,
    bottom_right_x: crop.right,
    bottom_right_y: crop.bottom,
    opacity: photo.opacity,
    module_key: moduleKey,
    change_view: photo.changeView,
    overlay_text: photo.overlayText,
  }
  const form = new FormData()
  if (typeof source !== 'string') form.append('image', source)
  for (const [name, value] of Object.entries(fields)) form.append(name, String(value))
  return form
}

/**
 * The service cuts the photo and keeps it in all sizes. Most photos are put in place by a later save, so a lost
 * response loses nothing but the upload; where the upload does it, `ifLost` tells how that is recognised.
 */
export async function uploadPhoto<Lost extends IfLost = typeof NO_TRACE>(
  photo: FramedPhoto,
  moduleKey: 'COVER' | 'HONEYMOON',
  ifLost: Lost = NO_TRACE as Lost,
): Promise<SiteImage | (Lost extends typeof NO_TRACE ? never : undefined)> {
  const form = formOf(photo, moduleKey)
  const reply = await sendChange('/users/resources/site-images', form, { ifLost })
  // The response got lost, but the photo is in place.
  if (reply === undefined) return reply as Lost extends typeof NO_TRACE ? never : undefined
  if (moduleKey === 'COVER') tagManagerQueue.push({ event: 'photo_added', method: 'cover-upload' })
  const { data } = expectShape(reply, isUploadReply, 'the saved photo')
  if (!form.has('from_slideshow')) productAnalytics.track('Uploaded Custom Cover')
  return data.site_image
}
