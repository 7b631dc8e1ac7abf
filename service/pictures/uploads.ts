import type { Couple } from '../records/couple'

/** In the pixels of the picture as it is seen, that is, after turning it upright. */
export interface Cut {
  left: number
  top: number
  width: number
  height: number
}

/** The most that any screen lets through. */
export const MAX_UPLOAD_BYTES = 5 * 1024 * 1024

/** A drawing is made into a photo of twice its size, to be sharp on a large screen. */
const DRAWING_SCALE = 2

/** The bytes of a form's file field ("photos[]" gives a list), unless it is missing or too large. */
export async function bytesOf(field: unknown): Promise<Uint8Array | undefined> {
  const [file] = [field].flat()
  const isFit = file instanceof File && file.size <= MAX_UPLOAD_BYTES
  return isFit ? new Uint8Array(await file.arrayBuffer()) : undefined
}

/**
 * A picture as JPEG: upright, cut, at most so wide, and without what the camera noted, such as the place.
 * Fails for what is no picture and for a cut outside it.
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
      // A rounded corner may lie a pixel outside.
      width: Math.min(cut.width, size.width - cut.left) * scale,
      height: Math.min(cut.height, size.height - cut.top) * scale,
    })
  }
  const photo = picture.resize({ width, withoutEnlargement: true }).jpeg({ quality: 82, progressive: true })
  return new Uint8Array(await photo.toBuffer())
}

/** A cut of a picture that was shown so wide, in the picture's own pixels. Fails for what is no picture. */
export async function ownPixels(source: Uint8Array, cut: Cut, shownWidth: number): Promise<Cut> {
  const { default: sharp } = await import('sharp')
  const { autoOrient: size } = await sharp(source).metadata()
  const own = (length: number) => Math.round((length * size.width) / shownWidth)
  return { left: own(cut.left), top: own(cut.top), width: own(cut.width), height: own(cut.height) }
}

/** The address of an upload, by the name that the upload was answered with. */
export const uploadNamed = ({ uploads }: Couple, name: string) =>
  [...uploads.keys()].find((path) => [name, `${name}.jpg`].includes(path.split('/').at(-1)!))

/** From now on the photo is served at this address under "/_assets/". */
export const keepUpload = (couple: Couple, address: string, photo: Uint8Array<ArrayBuffer>) =>
  void couple.uploads.set(address, photo)
