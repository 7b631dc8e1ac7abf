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
  /** These four are a gift card's. */
  brand?: string
  friendlyname?: string
  description?: string | null
  faceplate_link?: string | null
}

/** An item of the registry, used by the classic screens and the website. */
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
  /** The amounts that a gift card is sold in, rising. */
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
  /** The classic screens' view of a gift card. */
  brandid?: number
  branddescription?: string
  faceplate_link?: string
  priceRange?: { start: number; end: number }
  /** The classic screens' picture paths on the uploads host. */
  product_image_uri?: string
  thumburl?: string
}

export interface ItemSection {
  id: number
  title: string
}

/** A suggested gift. */
export interface SampleItem {
  id: number
  name: string
  type: string
  /** Path on the uploads host. */
  image_uri: string | null
  /** Lower first. */
  orderid: number | null
  product_id: number | null
  sku: string | null
}

/** A promoted gift card brand. */
export interface PromoGiftCard {
  id: number
  name: string | null
  brand: {
    brand: string
    displayname: string | null
    friendlyname: string | null
    brand_group: string | null
  }
  gcbrand_id: number
  image_src: string
  promo_position?: number | null
}
