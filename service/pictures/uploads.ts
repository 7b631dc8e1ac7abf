import type { Couple } from '../records/couple'

/** In pixels of the picture after rotating it to its displayed orientation. */
export interface Cut {
  left: number
  top: number
  width: number
  height: number
}

/** The highest limit of all screens. */
export const MAX_UPLOAD_BYTES = 5 * 1024 * 1024

/** In seconds. A small file can hold a picture that takes minutes to draw. */
const TIME_LIMIT = 20

/** Vector graphics are rendered at twice their size, to be sharp on large screens. */
const DRAWING_SCALE = 2

/** The content of a file field; `undefined` if it is missing or too large. "photos[]" returns a list. */
export async function bytesOf(field: unknown): Promise<Uint8Array | undefined> {
  const [file] = [field].flat()
  const isFit = file instanceof File && file.size <= MAX_UPLOAD_BYTES
  return isFit ? new Uint8Array(await file.arrayBuffer()) : undefined
}

/**
 * Converts a picture to JPEG: rotated, cropped, with a maximum width, and without metadata such as the location.
 * Throws for invalid pictures and crops.
 */
export async function asPhoto(source: Uint8Array, { cut, width }: { cut?: Cut; width?: number } = {}) {
  const { default: sharp } = await import('sharp')
  const { format, autoOrient: size } = await sharp(source).metadata()
  const scale = format === 'svg' ? DRAWING_SCALE : 1
  const picture = sharp(source, { density: 72 * scale, autoOrient: true }).flatten({ background: '#fff' })
  if (cut) {
    picture.extract({
      left: cut.left * scale,
      top: cut.top * scale,
      // Rounding can place a corner one pixel outside.
      width: Math.min(cut.width, size.width - cut.left) * scale,
      height: Math.min(cut.height, size.height - cut.top) * scale,
    })
  }
  const photo = picture
    .resize({ width, withoutEnlargement: true })
    .jpeg({ quality: 82, progressive: true })
    .timeout({ seconds: TIME_LIMIT })
  return new Uint8Array(await photo.toBuffer())
}

/** Converts a crop of a displayed picture to the picture's own pixels. Throws for invalid pictures. */
export async function ownPixels(source: Uint8Array, cut: Cut, shownWidth: number): Promise<Cut> {
  const { default: sharp } = await import('sharp')
  const { autoOrient: size } = await sharp(source).metadata()
  const own = (length: number) => Math.round((length * size.width) / shownWidth)
  return { left: own(cut.left), top: own(cut.top), width: own(cut.width), height: own(cut.height) }
}

/** The URL of an upload, by the name in the response. */
export const uploadNamed = ({ uploads }: Couple, name: string) =>
  [...uploads.keys()].find((path) => [name, `${name}.jpg`].includes(path.split('/').at(-1)!))

/** Serves the photo at this path below "/_assets/". */
export const keepUpload = (couple: Couple, address: string, photo: Uint8Array<ArrayBuffer>) =>
  void couple.uploads.set(address, photo)
