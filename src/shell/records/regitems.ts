import {
  ifUsable,
  isId,
  isIdOrNull,
  isNumeric,
  isSwitch,
  isText,
  listOf,
  orElse,
  shape,
  shownListOf,
  type Checked,
} from '../guards/shape'

/** An item, in the format of the classic pages. What has nothing but an id is an item, too, and keeps its place. */
const isItem = shape({
  id: isId,
  name: isText,
  description: isText,
  /** The web page where the couple has found it. */
  link: isText,
  price_type: isText,
  price: ifUsable(isNumeric),
  /** The lowest and the highest amount of a gift card. */
  priceRange: ifUsable(shape({ start: isNumeric, end: isNumeric })),
  numRequested: ifUsable(isNumeric),
  numRemaining: ifUsable(isNumeric),
  item_section_id: isIdOrNull,
  imageid: isIdOrNull,
  /** Gift cards only, like the next two fields. */
  brandid: isIdOrNull,
  branddescription: isText,
  faceplate_link: isText,
  /** Picture paths on the uploads host. */
  product_image_uri: isText,
  thumburl: isText,
})
export type ClassicItem = Checked<typeof isItem>

const isSection = shape({ id: isId, title: isText })
export type ClassicSection = Checked<typeof isSection>

/** A gift card that the couple can put on its registry. */
const isBrand = shape({
  id: isId,
  /** The brand's code. */
  brand: isText,
  displayname: isText,
  friendlyname: isText,
  description: isText,
  /** File name of the card's face. */
  faceplate_link: isText,
  item_price: ifUsable(isNumeric),
  /** The registry item made from this brand; empty while there is none. */
  itemid: isIdOrNull,
  active: isSwitch,
  /** "BALANCE" and "DESIGNATED" cards are offered. */
  product_type: isText,
  product_categories: shownListOf(isText),
  /** The brand's position in the list, an integer as a string. */
  orderid: isText,
})
export type RegistryGiftCardBrand = Checked<typeof isBrand>

export const areItems = listOf(isItem)
export const areSections = listOf(isSection)

/**
 * The couple's gift list, in the format of the classic pages. The response to most changes contains the whole new
 * list.
 */
export const isRegItems = shape({
  /** 1 while the list is switched off. */
  type: isSwitch,
  list: orElse(areItems, []),
  section_list: orElse(areSections, []),
  /** 1 while guests can choose the amount. */
  giftAnyAmount: isSwitch,
  giftcardBrands: shownListOf(isBrand),
})
export type RegItems = Checked<typeof isRegItems>
