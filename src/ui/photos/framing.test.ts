import { expect, it } from 'vitest'
import { cropOf, fitted, maxScaleFactor, moved, snapImageToBounds } from './framing'

const BACKDROP_RATIO = 0.53

const photo = (nativeWidth: number, nativeHeight: number) => ({
  nativeWidth,
  nativeHeight,
  aspectRatio: BACKDROP_RATIO,
})
const corners = (...framed: Parameters<typeof cropOf>) => Object.values(cropOf(...framed))

it.each([
  [1200, 900, 1, 2, [0, 132, 1200, 768]],
  [1000, 2000, 1, 2, [0, 735, 1000, 1265]],
  [1000, 530, 1, 2, [0, 0, 1000, 530]],
  [4000, 1000, 2.12, 5.857, [1057, 0, 2943, 1000]],
])('centres a photo of %i by %i, with a zoom from %f to %f', (width, height, least, most, crop) => {
  const geometry = photo(width, height)
  expect(fitted(geometry).scaleFactor).toBeCloseTo(least)
  expect(maxScaleFactor(geometry)).toBeCloseTo(most)
  expect(corners(geometry, fitted(geometry))).toEqual(crop)
})

it.each([
  [150, 100, [200, 133, 1000, 557]],
  [-40, -40, [0, 0, 800, 424]],
  [900, 900, [400, 476, 1200, 900]],
])('crops within the photo when it is dragged to %i, %i in a frame of 600', (x, y, crop) => {
  const geometry = photo(1200, 900)
  const framing = snapImageToBounds(geometry, { scaleFactor: 1.5, offsetX: x / 600, offsetY: y / 600 })
  expect(corners(geometry, framing)).toEqual(crop)
})

it('keeps the point between two fingers in its place, also at the maximum zoom', () => {
  const geometry = photo(1200, 900)
  const middle = { x: 0.5, y: BACKDROP_RATIO / 2 }
  expect(corners(geometry, moved(geometry, fitted(geometry), middle, middle, 9))).toEqual([
    300, 291, 900, 609,
  ])
})

it('leaves out rounding errors, which not every server reads', () => {
  expect(fitted(photo(2000, 700)).offsetY).toBe(0)
  const dragged = { scaleFactor: 1.5, offsetX: 5e-17, offsetY: 0.1 }
  expect(snapImageToBounds(photo(1200, 900), dragged)).toEqual({ ...dragged, offsetX: 0 })
})
