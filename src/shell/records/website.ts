import { isNumber, isText, isTextOrNull, shape, type Checked } from '../guards/shape'

/** A stamp or a border of the save-the-date cards. */
export interface MemePicture {
  id: number
  filename: string
}

/** Paths are relative to the host of static pictures. */
export const isPremadeCover = shape({
  id: isNumber,
  thumbnail_path: isText,
  image_path: isText,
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

export const isGuestBookEntry = shape({
  id: isNumber,
  name: isText,
  message: isText,
  created_at: isText,
})
export type GuestBookEntry = Checked<typeof isGuestBookEntry>

/** The couple's registry at another store. */
export const isRegistryLink = shape({
  id: isNumber,
  brand: isTextOrNull,
  name: isText,
  link: isText,
})
export type RegistryLink = Checked<typeof isRegistryLink>

/** One line of a guest's cart. */
export interface CartItem {
  /** The id of the registry item. An item has at most one line. */
  cart_item_id: number
  cart_id: number
  name: string
  description: string | null
  image: string | null
  /** The price of one unit; for the any-amount line, the whole amount. */
  price: number
  number: number
  /** -1 marks the any-amount line. */
  requested: number
  remaining: number
  type: string
  price_options?: (number | string)[] | null
}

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
