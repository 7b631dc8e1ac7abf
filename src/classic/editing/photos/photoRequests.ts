import { ConflictError, hasError, RefusedError, UnconfirmedError } from '@/shell/failures'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { orderSaver } from '@/shell/changes/savedOrder'
import { isRecord, readAs } from '@/shell/guards/shape'
import { designSelection, type CustomCover } from '@/shell/records/classicDesign'
import { arePhotos, type SlideshowPhoto } from '@/shell/records/classicPhotos'
import { App } from '../../shell/app'
import { inUserData, sendForm, sendForRecord } from '../../shell/requests/changes'
import { reloadUserData } from '../../shell/start/appData'
import { wholePhotoAddress } from '../../shell/tools/pictures'
import { getString } from '../../shell/texts'
import type { Crop } from './crop/cropRules'

const EDIT_PHOTO = '/SendInfo/editphoto?j=1'
const TIME_LIMIT = 30_000

/** The response to each of these changes contains the whole new slideshow. */
function editPhotos(
  fields: { operation: 'delete' | 'reorder' | 'crop'; [field: string]: unknown },
  isMade: (photos: SlideshowPhoto[]) => boolean,
  timeout?: number,
) {
  return sendForRecord(
    'slideshowPhotos',
    EDIT_PHOTO,
    { ...fields, expectResponse: true },
    {
      timeout,
      read: (reply) => readAs(reply, arePhotos, 'the photos of the slideshow'),
      // After deleting or cropping a photo, its old URL is invalid.
      ifLost: {
        ...inUserData(({ slideshowPhotos }) => isMade(slideshowPhotos)),
        isRefusedIfRepeated: fields.operation !== 'reorder',
      },
    },
  )
}

export const deletePhoto = (id: number) =>
  editPhotos(
    { editphoto: id, operation: 'delete' },
    (photos) => !photos.some((photo) => photo.id === id),
    TIME_LIMIT,
  )

/** Ignores photos that were deleted meanwhile. */
function isInOrder(photos: SlideshowPhoto[], ids: number[]): boolean {
  const stored = photos.map(({ id }) => id).filter((id) => ids.includes(id))
  return stored.join() === ids.filter((id) => stored.includes(id)).join()
}

export const photoOrder = orderSaver(
  reloadUserData,
  () => App.userData.slideshowPhotos.map(({ id }) => id),
  (ids) =>
    editPhotos({ editphoto: ids, operation: 'reorder' }, (photos) => isInOrder(photos, ids), TIME_LIMIT),
)

/** The partner may have cropped, replaced or deleted the picture that is open here. */
async function requirePicture(isThere: () => boolean): Promise<void> {
  await reloadUserData()
  if (!isThere()) throw new ConflictError(getString('lbl_photo_changed_meanwhile'))
}

/** Ids of photos whose crop request has lost its response. If the id is missing later, the photo was cropped. */
const inDoubt = new Set<number>()

/** Crops a photo. Returns the new id of the result. */
export async function cropPhoto(
  photo: SlideshowPhoto,
  { zoomWidth, width, height, left, top }: Crop,
): Promise<number | undefined> {
  const idsNow = () => App.userData.slideshowPhotos.map(({ id }) => id)
  const stored = () => App.userData.slideshowPhotos.find(({ id }) => id === photo.id)
  await requirePicture(() => stored() !== undefined || inDoubt.has(photo.id))
  const before = idsNow()
  // The partner may have moved it on another phone.
  const known = stored()
  if (!known) return before.at(-1)
  await editPhotos(
    {
      operation: 'crop',
      orderid: known.orderid,
      zoom_width: zoomWidth,
      crop_width: width,
      crop_height: height,
      crop_x_offset: left,
      crop_y_offset: top,
      source_url: wholePhotoAddress(photo),
      editphoto: photo.id,
    },
    // The cropped photo has a new URL.
    (photos) => !photos.some(({ urlImageId }) => urlImageId === photo.urlImageId),
  ).catch((error: unknown) => {
    if (error instanceof UnconfirmedError) inDoubt.add(photo.id)
    throw error
  })
  return idsNow().find((id) => !before.includes(id)) ?? photo.id
}

/**
 * Crops an upload for the couple's items. Sending it twice is harmless, because the server carries out the same crop
 * only once.
 */
export const cropItemPicture = (name: string | number, { zoomWidth, width, height, left, top }: Crop) =>
  sendForm(
    '/users/resources/items/item-image',
    {
      zoom_width: zoomWidth,
      newwidth_crop: width,
      newheight_crop: height,
      x_crop: left,
      y_crop: top,
      temp_id_crop: name,
      expectResponse: true,
    },
    {
      ifLost: NO_TRACE,
      read(reply) {
        if (hasError(readAs(reply, isRecord, 'a reply to the crop'))) throw new RefusedError(reply)
      },
    },
  )

async function changeCover(
  { id }: CustomCover,
  path: string,
  isMade: (cover?: CustomCover | null) => boolean,
): Promise<void> {
  const coverNow = () => App.userData.designselection.customcover
  const isRemoved = () => !coverNow()?.id && isMade(coverNow())
  await requirePicture(() => String(coverNow()?.id) === String(id) || isRemoved())
  if (isRemoved()) return
  const design = await sendForm(
    path,
    { a: '' },
    {
      timeout: TIME_LIMIT,
      read: (reply) => readAs(reply, designSelection.check, 'the design of the page'),
      ifLost: inUserData(({ designselection }) => isMade(designselection.customcover)),
    },
  )
  if (design) App.userData.designselection = design
  // Makes the design screen reload its preview.
  App.userData.design = { ...App.userData.design, bodyClass: '' }
}

/** `position` is a percentage: 0 shows the top of the photo, 100 the bottom. */
export const placeCover = (cover: CustomCover, position: number) =>
  changeCover(
    cover,
    `/SendInfo/setcovercrop?j=1&expect_response=true&pos=${position}`,
    (now) => Math.abs(Number(now?.position) - position) < 0.01,
  )

export const removeCover = (cover: CustomCover) =>
  changeCover(cover, '/SendInfo/clearcover?j=1&expect_response=true', (now) => !now?.id)
