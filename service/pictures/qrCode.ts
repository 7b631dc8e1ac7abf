import createCode from 'qrcode-generator'

/** The width of the light border that scanners need. */
const QUIET = 4
const PIXELS_A_MODULE = 24

/** The rows of the QR code with its border; true means dark. */
export function qrModules(text: string): boolean[][] {
  const code = createCode(0, 'M')
  // The library needs a string with one character per byte.
  code.addData(Buffer.from(text).toString('latin1'))
  code.make()
  const size = code.getModuleCount()
  const places = Array.from({ length: size + 2 * QUIET }, (_, index) => index - QUIET)
  const isInside = (place: number) => place >= 0 && place < size
  return places.map((y) => places.map((x) => isInside(y) && isInside(x) && code.isDark(y, x)))
}

/** Black on white, large enough for printing. */
export async function qrPng(text: string): Promise<Uint8Array<ArrayBuffer>> {
  const { default: sharp } = await import('sharp')
  const rows = qrModules(text)
  const greys = Uint8Array.from(rows.flat(), (isDark) => (isDark ? 0 : 255))
  const picture = sharp(greys, { raw: { width: rows.length, height: rows.length, channels: 1 } })
    .resize({ width: rows.length * PIXELS_A_MODULE, kernel: 'nearest' })
    .toColourspace('b-w')
  return new Uint8Array(await picture.png().toBuffer())
}
