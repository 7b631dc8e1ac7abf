import type { ItemPicture, RegistryItem } from '@/shell/records/items'
import { WV } from '@/shell/session/wv'

type Size = 'l' | 't'

const DEFAULT_PICTURE = '/assets/img/items/default.jpg'
const UPLOADS = '/_assets/images/uploaded/'

/** Path of an experience's picture on the uploads host. */
function picturePath(picture: ItemPicture, size: Size): string | undefined {
  const { userid, partnerid, rid, largeurl, thumburl } = picture
  if (userid === 0 && partnerid === 0) return size === 'l' ? largeurl : thumburl
  if (!userid && !partnerid) return undefined
  const owner = userid ? `item_${userid}` : `item_p_${partnerid}`
  return `${UPLOADS}${owner}_${rid}_${size}.jpg`
}

type PicturedItem = Pick<RegistryItem, 'type'> & Partial<Pick<RegistryItem, 'image' | 'product'>>

export const itemImages = {
  /** The URL of a registry item's picture, or of the default picture if it has none. */
  imageURL(item: PicturedItem | null | undefined, size: Size = 'l'): string {
    const { cdn, cdnu } = WV
    if (cdn === undefined || cdnu === undefined) return DEFAULT_PICTURE
    const path =
      item?.type === 'PRODUCT'
        ? item.product?.images?.[0]?.uri
        : item?.type === 'EXPERIENCE' && item.image
          ? picturePath(item.image, size)
          : undefined
    return path ? cdnu + path : cdn + DEFAULT_PICTURE
  },
}
