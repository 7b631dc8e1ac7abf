/** A photo can be zoomed until half of this many of its pixels fill the frame. */
const SCREEN_WIDTH = 1366

/** A photo's size in its own pixels, and the proportions of the frame around it. */
export interface Geometry {
  nativeWidth: number
  nativeHeight: number
  /** Height over width. */
  aspectRatio: number
  /** How far the photo can be zoomed, where that doesn't follow from its pixels. */
  maxZoom?: number
}

/** Where the photo lies behind the frame. All is measured in frame widths, so it holds when the phone is turned. */
export interface Framing {
  /** The photo's width. */
  scaleFactor: number
  /** How far it is moved to the left and up. */
  offsetX: number
  offsetY: number
}

export interface Point {
  x: number
  y: number
}

const within = (value: number, low: number, high: number) => Math.max(low, Math.min(value, high))

/** The least zoom that fills the frame, as far as the photo can be zoomed. */
export const minScaleFactor = ({ nativeWidth, nativeHeight, aspectRatio, maxZoom = Infinity }: Geometry) =>
  Math.min(maxZoom, Math.max(1, aspectRatio / (nativeHeight / nativeWidth)))

export const maxScaleFactor = (geometry: Geometry) =>
  geometry.maxZoom ?? Math.max(2 * minScaleFactor(geometry), (geometry.nativeWidth / SCREEN_WIDTH) * 2)

/** How much of the photo lies outside the frame, from side to side and from top to bottom. */
export const overhang = (
  { nativeWidth, nativeHeight, aspectRatio }: Geometry,
  scaleFactor: number,
): Point => ({
  x: scaleFactor - 1,
  y: Math.max(0, (scaleFactor * nativeHeight) / nativeWidth - aspectRatio),
})

/** As much of the photo as fits, centred. */
export function fitted(geometry: Geometry): Framing {
  const scaleFactor = minScaleFactor(geometry)
  const { x, y } = overhang(geometry, scaleFactor)
  return { scaleFactor, offsetX: x / 2, offsetY: y / 2 }
}

/** The nearest place in which the photo fills the frame. */
export function snapImageToBounds(geometry: Geometry, { scaleFactor, offsetX, offsetY }: Framing): Framing {
  const { x, y } = overhang(geometry, scaleFactor)
  return { scaleFactor, offsetX: within(offsetX, 0, x), offsetY: within(offsetY, 0, y) }
}

/** Takes the spot of the photo that lies at `from` to `to`, and zooms about it by a factor. */
export function moved(geometry: Geometry, framing: Framing, from: Point, to: Point, zoom = 1): Framing {
  const scaleFactor = within(framing.scaleFactor * zoom, minScaleFactor(geometry), maxScaleFactor(geometry))
  const growth = scaleFactor / framing.scaleFactor
  return {
    scaleFactor,
    offsetX: (framing.offsetX + from.x) * growth - to.x,
    offsetY: (framing.offsetY + from.y) * growth - to.y,
  }
}

/** What the frame shows, in the photo's own pixels. */
export function cropOf({ nativeWidth, aspectRatio }: Geometry, { scaleFactor, offsetX, offsetY }: Framing) {
  const pixels = (frameWidths: number) => Math.round((frameWidths * nativeWidth) / scaleFactor)
  return {
    left: pixels(offsetX),
    top: pixels(offsetY),
    right: pixels(offsetX + 1),
    bottom: pixels(offsetY + aspectRatio),
  }
}
