import type { ItemSection, RegistryItem } from './items'

/** The server sends ids and amounts as numbers or as strings. */
type Id = number | string

/** An item, in the format of the classic pages. */
export interface ClassicItem extends Pick<
  RegistryItem,
  | 'name'
  | 'description'
  | 'link'
  | 'price_type'
  | 'numRequested'
  | 'branddescription'
  | 'faceplate_link'
  | 'product_image_uri'
  | 'thumburl'
> {
  id: Id
  price: number | string | null
  /** The lowest and the highest amount of a gift card. */
  priceRange?: { start: number | string; end: number | string }
  numRemaining: number | string
  item_section_id: Id | null
  imageid: Id
  /** Gift cards only. */
  brandid?: Id
}

export interface ClassicSection extends Omit<ItemSection, 'id'> {
  id: Id
}

/** A gift card that the couple can put on its registry. */
export interface RegistryGiftCardBrand {
  id: Id
  /** The brand's code. */
  brand: string
  displayname: string
  friendlyname: string
  description: string
  /** File name of the card's face. */
  faceplate_link: string
  item_price: number | string
  /** The registry item made from this brand; empty while there is none. */
  itemid: Id
  active: boolean | number
  /** "BALANCE" and "DESIGNATED" cards are offered. */
  product_type: string
  product_categories: string[]
  /** The brand's position in the list, an integer as a string. */
  orderid: string
}

/**
 * The couple's gift list, in the format of the classic pages. The response to most changes contains the whole new
 * list.
 */
export interface RegItems {
  /** 1 while the list is switched off. */
  type: number | string
  list: ClassicItem[]
  section_list: ClassicSection[]
  /** 1 while guests can choose the amount. */
  giftAnyAmount: number
  giftcardBrands: RegistryGiftCardBrand[]
}
