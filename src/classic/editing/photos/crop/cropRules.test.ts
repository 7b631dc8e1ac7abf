import { expect, it } from 'vitest'
import { maxScaleFactor, minScaleFactor } from '@/ui/photos/framing'
import { cropFrom, startingCrop } from './cropRules'

const square = { left: 30, top: 50, width: 300 }
const slide = { left: 20, top: 50, width: 320 }

it.each([
  ['larger than the box', [800, 600, 1], square, [800, 300, 300, 30, 50], [400, 2400]],
  ['small: enlarged to cover the box', [200, 100, 1], square, [600, 300, 300, 30, 0], [600, 1800]],
  ['exactly the box', [320, 213.44, 0.667], slide, [320, 320, 213.44, 0, 0], [320, 960]],
] as const)('%s', (_, [nativeWidth, nativeHeight, aspectRatio], box, crop, zoom) => {
  const { geometry, framing } = startingCrop({ nativeWidth, nativeHeight, aspectRatio }, nativeWidth, box)
  const sent = Object.values(cropFrom(framing, aspectRatio, box.width))
  expect(sent.map((length) => Number(length.toFixed(2)))).toEqual(crop)
  const limits = [minScaleFactor(geometry), maxScaleFactor(geometry)]
  expect(limits.map((factor) => Math.round(factor * box.width))).toEqual(zoom)
})
