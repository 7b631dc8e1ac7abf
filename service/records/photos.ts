import type { SlideshowPhoto } from '@/shell/records/classicPhotos'
import type { UserImage } from '@/shell/records/couple'
import type { CoverModuleData, SiteImageUrls } from '@/shell/records/site'
import { drawPicture } from '../pictures/drawPicture'
import { asPhoto, keepUpload, ownPixels, type Cut } from '../pictures/uploads'
import type { Account } from './account'
import type { Couple } from './couple'
import type { Profile } from './profile'

/**
 * The couple's photos (`couple.images`) in the order of the slideshow. They are used by the dashboard, the cover of
 * the website, the print cards and the classic pages. A photo gets a new id when it is cropped again, because
 * browsers may have cached the old URLs.
 */
const FOLDER = '/_assets/images/uploaded'

export interface Photo extends UserImage {
  id: number
  userid: number
}

/** The widths of the stored sizes. */
const widths = { t: 330, s: 480, m: 800, l: 1400, x: 1400 }
type Size = keyof typeof widths

const nameOf = ({ userid, rid }: Photo) => `/user_${userid}_${rid}`
const addressOf = (photo: Photo, size: Size) => `${FOLDER}${nameOf(photo)}_${size}.jpg`
const originalOf = (photo: Photo) => `${FOLDER}/o${nameOf(photo)}_o.jpg`

const photoNumber = (userid: number, rid: number): Photo => ({ id: 600 + rid, userid, rid })

export function createPhotos({ progress }: Profile, { id }: Account): Photo[] {
  return progress === 'settled' ? [3, 1, 2].map((rid) => photoNumber(id, rid)) : []
}

export function photoUrls(photo: Photo): SiteImageUrls {
  const [thumbnail, mobile, tablet, desktop] = (['t', 'm', 'l', 'x'] as const).map((size) =>
    addressOf(photo, size),
  ) as [string, string, string, string]
  return { thumbnail, mobile, tablet, desktop, original: originalOf(photo) }
}

export const slideshowOf = ({ images }: Couple, origin: string): SlideshowPhoto[] =>
  images.map((photo, index) => ({
    id: photo.id,
    orderid: index + 1,
    urlPrefix: origin + FOLDER,
    urlImageId: nameOf(photo),
    style: '',
  }))

/** The website's cover shows the same slides. */
export const coverSlides = ({ images }: Couple): CoverModuleData => ({
  slideshow_ids: images.map(({ id }) => id),
  slideshow_urls: images.map(photoUrls),
})

/** Whether the photo is part of the slideshow. */
export function photoOf({ account, images, uploads }: Couple, id: unknown): Photo | undefined {
  const photo = photoNumber(account.id, Number(id) - 600)
  return images.find((image) => image.id === photo.id) ?? (uploads.has(originalOf(photo)) ? photo : undefined)
}

export function bytesOfPhoto({ uploads }: Couple, photo: Photo): Uint8Array {
  return uploads.get(originalOf(photo)) ?? Buffer.from(drawPicture(`${nameOf(photo).slice(1)}_o.jpg`))
}

/**
 * Stores a photo in all sizes, and the original for cropping it again. It is not part of the slideshow yet. Returns
 * `undefined` for invalid pictures and crops.
 */
export async function keepPhoto(couple: Couple, source: Uint8Array, cut?: Cut): Promise<Photo | undefined> {
  const sizes = Object.keys(widths) as Size[]
  const photos = await Promise.all([
    asPhoto(source),
    ...sizes.map((size) => asPhoto(source, { cut, width: widths[size] })),
  ]).catch(() => undefined)
  if (!photos) return undefined
  // Uploads are never deleted, so the new id is unique.
  const photo = photoNumber(couple.account.id, 10 + couple.uploads.size)
  const addresses = [originalOf(photo), ...sizes.map((size) => addressOf(photo, size))]
  addresses.forEach((address, index) => keepUpload(couple, address, photos[index]!))
  return photo
}

/** The photo that each crop has replaced. */
const earlierPhotos = new WeakMap<Photo, Photo>()

const isOrWas = (photo: Photo | undefined, id: number): boolean =>
  photo !== undefined && (photo.id === id || isOrWas(earlierPhotos.get(photo), id))

/** Also accepts the id from before a crop: the partner may have cropped the photo a moment ago. */
export function deletePhoto(couple: Couple, id: unknown): void {
  couple.images = couple.images.filter((photo) => !isOrWas(photo, Number(id)))
}

/** Crops a photo of the slideshow and replaces it with the result. */
export async function cropPhoto(couple: Couple, id: unknown, cut: Cut, shownWidth: number): Promise<boolean> {
  const photo = couple.images.find((image) => image.id === Number(id))
  const source = photo && bytesOfPhoto(couple, photo)
  const cropped = source && (await keepPhoto(couple, source, await ownPixels(source, cut, shownWidth)))
  const place = couple.images.findIndex((image) => image.id === photo?.id)
  if (cropped && place >= 0) {
    earlierPhotos.set(cropped, couple.images[place]!)
    couple.images[place] = cropped
  }
  return Boolean(cropped)
}

/** Sorts the photos by `ids`. Photos that are missing there stay, because a request for deleting them may follow. */
export function sortPhotos(couple: Couple, ids: unknown[]): void {
  const place = ({ id }: Photo) => ids.map(Number).indexOf(id) + 1 || Infinity
  couple.images = [...couple.images].sort((one, other) => {
    const [first, second] = [place(one), place(other)]
    return first === second ? 0 : first - second
  })
}
