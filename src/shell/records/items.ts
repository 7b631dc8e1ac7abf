import {
  isNumber,
  isNumericOrNull,
  isText,
  isTextOrNull,
  optional,
  shape,
  type Checked,
} from '../guards/shape'

export interface ItemPicture {
  rid: number
  /** The owner of the upload. Both are 0 for stock pictures. */
  userid: number
  partnerid: number
  /** Paths of a library picture on the uploads host. */
  largeurl: string
  thumburl: string
}

/** The catalogue data of a gift card or another product. */
export interface Product {
  id: number
  product_type: string
  /** "RANGE" or "FIXED": any amount within `range`, or one of `fixed`. */
  price_type: string
  range?: { start: number; end: number }[]
  fixed?: { value: number }[]
  brand_group: string | null
  sku_group: string | null
  images: { uri: string }[]
  /** Gift cards only, like the next three fields. */
  brand?: string
  friendlyname?: string
  description?: string | null
  faceplate_link?: string | null
}

/** An item of the registry, for the classic screens and the website. */
export interface RegistryItem {
  id: number
  name: string
  description: string | null
  /** The web page where the couple has found it. */
  link: string | null
  /** "EXPERIENCE" or "PRODUCT". */
  type: string
  price: number | string | null
  price_type: string
  min_price: number | null
  max_price: number | null
  /** The available amounts of a gift card, in ascending order. */
  price_options?: (number | string)[] | null
  numRequested: number | string
  numRemaining: number
  orderid: number
  item_section_id: number | null
  /** 70 for the couple's own items; any other product is a gift card. */
  product_id: number
  product: Product | null
  imageid: number
  image: ItemPicture | null
  deleted_during_setup: boolean
  /** A gift card, as the classic screens show it. */
  brandid?: number
  branddescription?: string
  faceplate_link?: string
  priceRange?: { start: number; end: number }
  /** Picture paths on the uploads host, for the classic screens. */
  product_image_uri?: string
  thumburl?: string
}

export interface ItemSection {
  id: number
  title: string
}

/** A suggested gift. */
export const isSampleItem = shape({
  id: isNumber,
  name: isText,
  type: isText,
  /** Path on the uploads host. */
  image_uri: isTextOrNull,
  /** The list is sorted by this number. */
  orderid: isNumericOrNull,
  product_id: isNumericOrNull,
  sku: isTextOrNull,
})
export type SampleItem = Checked<typeof isSampleItem>

/** A promoted gift card brand. */
export const isPromoGiftCard = shape({
  id: isNumber,
  name: isTextOrNull,
  brand: shape({
    brand: isText,
    displayname: isTextOrNull,
    friendlyname: isTextOrNull,
    brand_group: isTextOrNull,
  }),
  gcbrand_id: isNumber,
  image_src: isText,
  promo_position: optional(isNumericOrNull),
})
export type PromoGiftCard = Checked<typeof isPromoGiftCard>
