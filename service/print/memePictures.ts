import { svg } from '../design/motifs'
import { drawPicture } from '../pictures/drawPicture'
import { borderNames, stampNames } from '../records/catalogues/memes'
import { borders, nothing, SIDE, stamps } from './stampsAndBorders'

const BACKDROP = '<rect width="100%" height="100%" fill="#41677d"/>'

/**
 * A stamp, border or placeholder by its file name. They are white, so the small sizes for the pickers have a
 * background.
 */
export function drawMemePicture(size: string, file: string): string | undefined {
  if (file === 'user_image_none.png') return drawPicture('coast-none.jpg')
  const isSmall = size === 't' || size === 's'
  const stamp = stampNames.find((name) => file === `stamp_${name}.png`)
  const border = borderNames.find((name) => file === `frame_${name}.png`)
  let drawing: string
  if (file.endsWith('_none.png')) drawing = isSmall ? nothing : ''
  else if (stamp) drawing = `<g transform="translate(0 ${isSmall ? 150 : 0})">${stamps[stamp]()}</g>`
  else if (border)
    drawing = `<g transform="${isSmall ? 'translate(40 40) scale(2)' : ''}">${borders[border]()}</g>`
  else return undefined
  return svg(SIDE, SIDE, (isSmall ? BACKDROP : '') + drawing, '#fff')
}
