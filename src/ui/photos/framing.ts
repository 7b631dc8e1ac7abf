/** A photo can be zoomed in until half of this many of its pixels fill the frame. */
const SCREEN_WIDTH = 1366

/** The size of a photo in pixels, and the proportions of the frame. */
export interface Geometry {
  nativeWidth: number
  nativeHeight: number
  /** Height divided by width. */
  aspectRatio: number
  /** The maximum zoom, if it does not follow from the number of pixels. */
  maxZoom?: number
}

/**
 * The position of the photo behind the frame. The unit is the width of the frame, so it stays valid when the phone is
 * rotated.
 */
export interface Framing {
  /** The photo's width. */
  scaleFactor: number
  /** Offset to the left and to the top. */
  offsetX: number
  offsetY: number
}

export interface Point {
  x: number
  y: number
}

const within = (value: number, low: number, high: number) => Math.max(low, Math.min(value, high))

/** At least 0, and no rounding error such as 1.1e-16: not every server reads this notation. */
const positive = (length: number) => (length < 1e-6 ? 0 : length)

/** The smallest zoom that fills the frame, limited by the maximum zoom. */
export const minScaleFactor = ({ nativeWidth, nativeHeight, aspectRatio, maxZoom = Infinity }: Geometry) =>
  Math.min(maxZoom, Math.max(1, aspectRatio / (nativeHeight / nativeWidth)))

export const maxScaleFactor = (geometry: Geometry) =>
  geometry.maxZoom ?? Math.max(2 * minScaleFactor(geometry), (geometry.nativeWidth / SCREEN_WIDTH) * 2)

/** The width and height of the photo that are outside the frame. */
export const overhang = (
  { nativeWidth, nativeHeight, aspectRatio }: Geometry,
  scaleFactor: number,
): Point => ({
  x: positive(scaleFactor - 1),
  y: positive((scaleFactor * nativeHeight) / nativeWidth - aspectRatio),
})

/** Shows as much of the photo as possible, centred. */
export function fitted(geometry: Geometry): Framing {
  const scaleFactor = minScaleFactor(geometry)
  const { x, y } = overhang(geometry, scaleFactor)
  return { scaleFactor, offsetX: x / 2, offsetY: y / 2 }
}

/** Moves the photo as little as possible so that it fills the frame. */
export function snapImageToBounds(geometry: Geometry, { scaleFactor, offsetX, offsetY }: Framing): Framing {
  const { x, y } = overhang(geometry, scaleFactor)
  return { scaleFactor, offsetX: Math.min(positive(offsetX), x), offsetY: Math.min(positive(offsetY), y) }
}

/** Moves the point of the photo at `from` to `to`, and zooms around it. */
export function moved(geometry: Geometry, framing: Framing, from: Point, to: Point, zoom = 1): Framing {
  const scaleFactor = within(framing.scaleFactor * zoom, minScaleFactor(geometry), maxScaleFactor(geometry))
  const growth = scaleFactor / framing.scaleFactor
  return {
    scaleFactor,
    offsetX: (framing.offsetX + from.x) * growth - to.x,
    offsetY: (framing.offsetY + from.y) * growth - to.y,
  }
}

/** The visible part of the photo, in pixels of the photo. */
export function cropOf({ nativeWidth, aspectRatio }: Geometry, { scaleFactor, offsetX, offsetY }: Framing) {
  const pixels = (frameWidths: number) => Math.round((frameWidths * nativeWidth) / scaleFactor)
  return {
    left: pixels(offsetX),
    top: pixels(offsetY),
    right: pixels(offsetX + 1),
    bottom: pixels(offsetY + aspectRatio),
  }
}
