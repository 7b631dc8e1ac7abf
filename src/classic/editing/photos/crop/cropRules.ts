import { minScaleFactor, snapImageToBounds, type Framing, type Geometry } from '@/ui/photos/framing'

/** The maximum zoom, relative to the initial size. */
const MOST_ENLARGED = 3

/** The position of the box, in pixels of the crop area. */
export interface CropBoxPlace {
  left: number
  top: number
  width: number
}

/** The selected part of a picture that is displayed with a width of `zoomWidth`, in the picture's own pixels. */
export interface Crop {
  zoomWidth: number
  width: number
  height: number
  left: number
  top: number
}

/** The position from the top left corner of the area, adjusted so that the picture covers the box. */
export function startingCrop(size: Geometry, shownWidth: number, box: CropBoxPlace) {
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
