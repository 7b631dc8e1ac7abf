import {
  ifUsable,
  isBoolean,
  isCode,
  isNumber,
  isNumberOrNull,
  isText,
  isTextOrNull,
  listOf,
  optional,
  orElse,
  shape,
  shownListOf,
  type Check,
  type Checked,
} from '../guards/shape'

/** The product id of all items that a couple has written itself. */
export const OWN_ITEM = 70

/** `null` if it is unknown. */
export const isPrice = ifUsable(isNumber)

/** The owner of an upload is the couple or a partner. Both ids are 0 for stock pictures. */
const isItemPicture = shape({
  rid: orElse(isNumber, 0),
  userid: orElse(isNumber, 0),
  partnerid: orElse(isNumber, 0),
  /** Paths of a stock picture on the uploads host. */
  largeurl: isText,
  thumburl: isText,
})
export type ItemPicture = Checked<typeof isItemPicture>

/** The catalogue data of a gift card or another product. */
const isProduct = shape({
  id: isNumberOrNull,
  product_type: isText,
  /** "RANGE" or "FIXED": any amount within `range`, or one of `fixed`. */
  price_type: isText,
  range: optional(ifUsable(listOf(shape({ start: isNumber, end: isNumber })))),
  fixed: optional(ifUsable(listOf(shape({ value: isNumber })))),
  brand_group: isTextOrNull,
  sku_group: isTextOrNull,
  images: shownListOf(shape({ uri: isCode })),
  /** Gift cards only, like the next three fields. */
  brand: optional(isText),
  friendlyname: optional(isText),
  description: optional(isTextOrNull),
  faceplate_link: optional(isTextOrNull),
})
export type Product = Checked<typeof isProduct>

const isItem = shape({
  id: isNumber,
  name: isText,
  description: isTextOrNull,
  /** The web page where the couple has found it. */
  link: isTextOrNull,
  /** "EXPERIENCE" or "PRODUCT". */
  type: isText,
  price: isPrice,
  price_type: isText,
  min_price: isPrice,
  max_price: isPrice,
  /** The available amounts of a gift card, in ascending order. */
  price_options: optional(ifUsable(listOf(isNumber))),
  /** -1 for the gift for which guests choose the amount. */
  numRequested: orElse(isNumber, 1),
  numRemaining: orElse(isNumber, 1),
  orderid: orElse(isNumber, 0),
  item_section_id: isNumberOrNull,
  /** 70 for the couple's own items; any other product is a gift card. */
  product_id: ifUsable(isNumber),
  product: ifUsable(isProduct),
  image: ifUsable(isItemPicture),
  deleted_during_setup: isBoolean,
})

/** An item of the registry, for the classic screens and the website. */
export interface RegistryItem extends Checked<typeof isItem> {
  imageid: number
  /** A gift card, as the classic screens show it. */
  brandid?: number
  branddescription?: string
  faceplate_link?: string
  priceRange?: { start: number; end: number }
  /** Picture paths on the uploads host, for the classic screens. */
  product_image_uri?: string
  thumburl?: string
}
export const isRegistryItem = isItem as Check<RegistryItem>

export const isItemSection = shape({ id: isNumber, title: isText })
export type ItemSection = Checked<typeof isItemSection>

/** A suggested gift. */
export const isSampleItem = shape({
  id: isNumber,
  name: isCode,
  type: isText,
  /** Path on the uploads host. */
  image_uri: isTextOrNull,
  /** The list is sorted by this number. */
  orderid: orElse(isNumber, 0),
  product_id: isNumberOrNull,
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
  promo_position: orElse(isNumber, 0),
})
export type PromoGiftCard = Checked<typeof isPromoGiftCard>
