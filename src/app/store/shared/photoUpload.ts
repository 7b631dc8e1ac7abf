import { productAnalytics, tagManagerQueue } from '@/platform/tracking/analytics'
import { NO_TRACE, type IfLost } from '@/shell/changes/confirmed'
import { readAs, shape } from '@/shell/guards/shape'
import { isSiteImage, type SiteImage } from '@/shell/records/site'
import { cropOf, type Framing, type Geometry } from '@/ui/photos/framing'
import { sendChange } from '../../requests/changes'

/** Height divided by width of the frames for photos of the website. */
export const BACKDROP_RATIO = 0.53
export const PROFILE_RATIO = 0.6515

/** A photo as returned by the photo editor. */
export interface FramedPhoto {
  /** The file, or the URL of a photo that is already on the server. */
  source: Blob | string
  geometry: Geometry
  framing: Framing
  opacity: number
  /** The id of the stored photo that was edited. */
  imageId?: number | null
  /** The id of the ready-made cover that was edited. */
  coverImage?: string
  isPremade: boolean
  changeView: boolean
  overlayText?: string
}

/** The preview of a photo while it is being saved. New slides are uploaded uncropped. */
export type SavingPhoto = Pick<FramedPhoto, 'source'> & Partial<FramedPhoto>

const isUploadReply = shape<{ data: { site_image: SiteImage } }>({
  data: shape({ site_image: isSiteImage }),
})

function formOf(photo: FramedPhoto, moduleKey: string): FormData {
  const { source, geometry, framing } = photo
  const isSlide = geometry.aspectRatio === PROFILE_RATIO
  const crop = cropOf(geometry, framing)
  // The server expects the strings "null" and "undefined" for missing values.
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
 * The server crops the photo and stores it in all sizes. Most photos are only used after a later save, so nothing but
 * the upload is lost with its response. If the upload itself puts the photo to use, set `ifLost`. `onSent` is called
 * once the whole photo is on its way, which can take long.
 */
export async function uploadPhoto<Lost extends IfLost = typeof NO_TRACE>(
  photo: FramedPhoto,
  moduleKey: 'COVER' | 'HONEYMOON',
  ifLost: Lost = NO_TRACE as Lost,
  onSent?: () => unknown,
): Promise<SiteImage | (Lost extends typeof NO_TRACE ? never : undefined)> {
  const form = formOf(photo, moduleKey)
  const reply = await sendChange('/users/resources/site-images', form, {
    ifLost,
    onUploadProgress: ({ loaded, total }) => void (loaded === total && onSent?.()),
  })
  // The response got lost, but the photo was saved.
  if (reply === undefined) return reply as Lost extends typeof NO_TRACE ? never : undefined
  if (moduleKey === 'COVER') tagManagerQueue.push({ event: 'photo_added', method: 'cover-upload' })
  const { data } = readAs(reply, isUploadReply, 'the saved photo')
  if (!form.has('from_slideshow')) productAnalytics.track('Uploaded Custom Cover')
  return data.site_image
}
