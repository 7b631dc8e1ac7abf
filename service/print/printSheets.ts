import { buffer } from 'node:stream/consumers'
import PdfDocument from 'pdfkit'
import sharp from 'sharp'

const INCH = 72
const LETTER = { width: 8.5 * INCH, height: 11 * INCH }
const A4 = { width: 595.28, height: 841.89 }
/** The drawings have 100 units per inch. */
const PIXELS_A_UNIT = 4
const MARK = { gap: 4, length: 12 }

/** Places cards of this size (in inches) symmetrically on the page, so that fronts and backs match. */
export interface Grid {
  width: number
  height: number
  columns: number
  rows: number
}

const drawn = (drawing: string) => sharp(Buffer.from(drawing), { density: INCH * PIXELS_A_UNIT })

export const printed = (drawing: string) => drawn(drawing).flatten({ background: '#fff' }).png().toBuffer()

/** The photo, below the drawing and with its size. */
export async function printedOn(photo: Uint8Array, drawing: string): Promise<Buffer> {
  const { data: input, info } = await drawn(drawing).png().toBuffer({ resolveWithObject: true })
  return sharp(photo).resize(info.width, info.height).composite([{ input }]).jpeg({ quality: 90 }).toBuffer()
}

/** A page for each side of the card, filled with copies and crop marks. */
export async function printSheets(title: string, country: string, grid: Grid, faces: Buffer[]) {
  const sheet = ['US', 'CA'].includes(country) ? LETTER : A4
  const [width, height] = [grid.width * INCH, grid.height * INCH]
  const cuts = (count: number, step: number, paper: number) =>
    Array.from({ length: count + 1 }, (_, index) => (paper - count * step) / 2 + index * step)
  const [xs, ys] = [cuts(grid.columns, width, sheet.width), cuts(grid.rows, height, sheet.height)]
  const [left = 0, top = 0] = [xs[0], ys[0]]
  const reach = MARK.gap + MARK.length

  const pdf = new PdfDocument({
    size: [sheet.width, sheet.height],
    autoFirstPage: false,
    info: { Title: title },
  })
  for (const face of faces) {
    pdf.addPage()
    // A picture with a name is stored only once in the file.
    const picture = `data:image/*;base64,${face.toString('base64')}`
    for (const x of xs.slice(0, -1))
      for (const y of ys.slice(0, -1)) pdf.image(picture, x, y, { width, height })
    for (const x of xs)
      pdf.path(`M${x} ${top - reach}v${MARK.length}M${x} ${sheet.height - top + MARK.gap}v${MARK.length}`)
    for (const y of ys)
      pdf.path(`M${left - reach} ${y}h${MARK.length}M${sheet.width - left + MARK.gap} ${y}h${MARK.length}`)
    pdf.lineWidth(0.4).stroke('#656d74')
  }
  pdf.end()
  return new Uint8Array(await buffer(pdf))
}
