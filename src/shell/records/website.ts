import {
  ifUsable,
  isCode,
  isIdOrNull,
  isNumber,
  isText,
  isTextOrNull,
  listOf,
  optional,
  orElse,
  shape,
  where,
  type Checked,
} from '../guards/shape'

/** A stamp or a border of the save-the-date cards. */
export interface MemePicture {
  id: number
  filename: string
}

/** Paths are relative to the host of static pictures. */
export const isPremadeCover = shape({
  id: isNumber,
  thumbnail_path: isCode,
  image_path: isCode,
})
export type PremadeCover = Checked<typeof isPremadeCover>

/** The contact person for guests. */
export const isContactPerson = shape({
  name: isTextOrNull,
  email: isTextOrNull,
  phone: isTextOrNull,
})
export type ContactPerson = Checked<typeof isContactPerson>

/** A guest's comment. The guest's name is in different fields for the classic pages and the website. */
export interface UpdateComment {
  threadId: number
  /** False once the couple has hidden it from the guests. */
  visible: boolean
  /** The guest's id in the social network. */
  profile: string
  fName: string
  lName: string
  fbfName: string
  fblName: string
  friendlyTime: string
  message: string
}

/** A posted update with the guests' comments. */
export interface UpdateThread {
  id: number
  threadId: number
  message: string
  /** The small and the full picture; empty without one. */
  thumb: string | null
  fullImage: string | null
  friendlyTime: string
  comments: UpdateComment[]
}

export const isGuestBookEntry = where(
  shape({ id: isNumber, name: isText, message: isText, created_at: isText }),
  ({ message }) => message !== '',
)
export type GuestBookEntry = Checked<typeof isGuestBookEntry>

/** The couple's registry at another store. */
export const isRegistryLink = where(
  shape({ id: isNumber, brand: isTextOrNull, name: isText, link: isText }),
  ({ name, link }) => Boolean(name || link),
)
export type RegistryLink = Checked<typeof isRegistryLink>

/** One line of a guest's cart. */
export const isCartItem = shape({
  /** The id of the registry item. An item has at most one line. */
  cart_item_id: isNumber,
  /** Needed for the order page only. */
  cart_id: isIdOrNull,
  name: isText,
  description: isTextOrNull,
  image: isTextOrNull,
  /** The price of one unit; for the any-amount line, the whole amount. */
  price: orElse(isNumber, 0),
  number: isNumber,
  /** -1 marks the any-amount line. */
  requested: orElse(isNumber, 1),
  /** The server checks the quantity, too. */
  remaining: orElse(isNumber, Infinity),
  type: isText,
  price_options: optional(ifUsable(listOf(isNumber))),
})
export type CartItem = Checked<typeof isCartItem>

/** A line of the cart whose item was given by another guest meanwhile. */
export interface UnavailableCartEntry {
  itemid: number
  itemname: string
  /** The alternative text of the picture. */
  name: string
  description: string | null
  amount: number | string
  quantity: number | string
  image: string | null
}
