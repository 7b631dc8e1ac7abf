import { minScaleFactor, snapImageToBounds, type Framing, type Geometry } from '@/ui/photos/framing'

/** How far a picture can be enlarged, from the size in which it first lies there. */
const MOST_ENLARGED = 3

/** The box on the crop area, in the area's pixels. */
export interface CropBoxPlace {
  left: number
  top: number
  width: number
}

/** What is cut out of a picture that is shown `zoomWidth` wide; the service measures it in its own pixels. */
export interface Crop {
  zoomWidth: number
  width: number
  height: number
  left: number
  top: number
}

/** From the area's upper left corner, enlarged and moved only as far as the box has to be covered. */
export function laidOnArea(size: Geometry, shownWidth: number, box: CropBoxPlace) {
  const scaleFactor = Math.max(shownWidth / box.width, minScaleFactor(size))
  const geometry: Geometry = { ...size, maxZoom: MOST_ENLARGED * scaleFactor }
  const start: Framing = { scaleFactor, offsetX: box.left / box.width, offsetY: box.top / box.width }
  return { geometry, framing: snapImageToBounds(geometry, start) }
}

export function cropFrom(
  { scaleFactor, offsetX, offsetY }: Framing,
  aspectRatio: number,
  boxWidth: number,
): Crop {
  return {
    zoomWidth: scaleFactor * boxWidth,
    width: boxWidth,
    height: aspectRatio * boxWidth,
    left: offsetX * boxWidth,
    top: offsetY * boxWidth,
  }
}
