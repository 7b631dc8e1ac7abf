import type { RegistryItem } from '@/shell/records/items'
import { asPhoto, keepUpload, ownPixels, type Cut } from '../pictures/uploads'
import { stockPictureOf } from './catalogues/stockPictures'
import type { Couple } from './couple'

const FOLDER = '/_assets/images/uploaded/'
const FIRST_ID = 9001

/** Widths of the large picture and of the thumbnail, for sharp screens. */
const sizes = { l: 1200, t: 400 }

/** A picture that the couple has cropped for its items. */
interface CutPicture {
  id: number
  /** The upload and the crop. If the same request is sent again, no second picture is created. */
  origin: string
}

export type ItemPictures = CutPicture[]

const waitingAddress = ({ account }: Couple, name: string) => `${FOLDER}waiting_${account.id}_${name}.jpg`

export const itemPictureAddress = ({ account }: Couple, id: number, size: keyof typeof sizes = 't') =>
  `${FOLDER}item_${account.id}_${id}_${size}.jpg`

/** Stores a picture that still has to be cropped. Returns `undefined` if it is not a picture. */
export async function keepWaitingPicture(couple: Couple, source: Uint8Array) {
  const photo = await asPhoto(source, { width: 2000 }).catch(() => undefined)
  if (!photo) return undefined
  const name = crypto.randomUUID()
  const url = waitingAddress(couple, name)
  keepUpload(couple, url, photo)
  return { name, url }
}

/** Crops an uploaded picture. `cut` refers to a picture that is displayed with a width of `shownWidth`. */
export async function cutItemPicture(couple: Couple, name: string, cut: Cut, shownWidth: number) {
  const source = couple.uploads.get(waitingAddress(couple, name))
  if (!source) return undefined
  const origin = JSON.stringify([name, cut, shownWidth])
  const known = couple.itemPictures.find((picture) => picture.origin === origin)
  if (known) return known
  const photos = await cutPhotos(source, cut, shownWidth).catch(() => undefined)
  if (!photos) return undefined
  const picture = { id: Math.max(FIRST_ID - 1, ...couple.itemPictures.map(({ id }) => id)) + 1, origin }
  couple.itemPictures.push(picture)
  for (const [size, photo] of photos) keepUpload(couple, itemPictureAddress(couple, picture.id, size), photo)
  return picture
}

async function cutPhotos(source: Uint8Array, cut: Cut, shownWidth: number) {
  const ownCut = await ownPixels(source, cut, shownWidth)
  const names = Object.keys(sizes) as (keyof typeof sizes)[]
  return Promise.all(
    names.map(async (size) => [size, await asPhoto(source, { cut: ownCut, width: sizes[size] })] as const),
  )
}

/** The picture fields of an item: a stock picture, an upload, or none. */
export function itemPicture(
  couple: Couple,
  imageid: number,
): Pick<RegistryItem, 'imageid' | 'image' | 'thumburl'> {
  const stock = stockPictureOf(imageid)
  const isOwn = couple.itemPictures.some(({ id }) => id === imageid)
  if (!stock && !isOwn) return { imageid: 0, image: null, thumburl: undefined }
  const thumburl = stock?.thumburl ?? itemPictureAddress(couple, imageid)
  const largeurl = stock ? thumburl.replace('/t/', '/l/') : itemPictureAddress(couple, imageid, 'l')
  const userid = stock ? 0 : couple.account.id
  return { imageid, image: { rid: imageid, userid, partnerid: 0, largeurl, thumburl }, thumburl }
}
