import {
  isAnything,
  isNumber,
  isNumberOrNull,
  isNumeric,
  isText,
  isTextOrNull,
  shape,
  type Checked,
} from '../guards/shape'

/** The design of the website: published, and as a draft. */
export const isSiteTheme = shape({
  font_id: isNumberOrNull,
  color_id: isNumberOrNull,
  style_id: isNumberOrNull,
  draft_font_id: isNumberOrNull,
  draft_color_id: isNumberOrNull,
  draft_style_id: isNumberOrNull,
})
export type SiteTheme = Checked<typeof isSiteTheme>

export type DesignMix = Pick<SiteTheme, 'font_id' | 'color_id' | 'style_id'>

/** A ready-made mix of a style, a colour scheme and a font pair. */
export const isTheme = shape({
  id: isNumber,
  name: isText,
  thumbnail_url: isTextOrNull,
  style_id: isNumeric,
  color_id: isNumeric,
  font_id: isNumeric,
})
export type Theme = Checked<typeof isTheme>

export const isSiteStyle = shape({
  id: isNumber,
  name: isText,
  thumbnail_url: isTextOrNull,
  css_file_name: isText,
})
export type SiteStyle = Checked<typeof isSiteStyle>

export const isColorScheme = shape({
  id: isNumber,
  /** Two colour names joined by "/" or "over". */
  name: isText,
  label_color: isText,
  text_color: isText,
  active: isAnything,
  sort_order: isNumberOrNull,
  css_file_name: isText,
})
export type ColorScheme = Checked<typeof isColorScheme>

export const isFontPair = shape({
  id: isNumber,
  name: isText,
  secondary_name: isTextOrNull,
  primary_font_face: isText,
  secondary_font_face: isTextOrNull,
  css_file_name: isText,
})
export type FontPair = Checked<typeof isFontPair>

export const isDesignCategory = shape({
  id: isNumber,
  name: isText,
})
export type DesignCategory = Checked<typeof isDesignCategory>

export const isStyleColorRecommendation = shape({
  id: isAnything,
  style_id: isNumber,
  color_id: isNumber,
})
export type StyleColorRecommendation = Checked<typeof isStyleColorRecommendation>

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
