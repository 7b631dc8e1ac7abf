/** The design of the website: published, and as a draft. */
export interface SiteTheme {
  font_id: number | null
  color_id: number | null
  style_id: number | null
  draft_font_id: number | null
  draft_color_id: number | null
  draft_style_id: number | null
}

export type DesignMix = Pick<SiteTheme, 'font_id' | 'color_id' | 'style_id'>

/** A ready-made mix of a style, a colour scheme and a font pair. */
export interface Theme {
  id: number
  name: string
  thumbnail_url: string | null
  style_id: number | string
  color_id: number | string
  font_id: number | string
}

export interface SiteStyle {
  id: number
  name: string
  thumbnail_url: string | null
  css_file_name: string
}

export interface ColorScheme {
  id: number
  /** Two colour names joined by "/" or "over". */
  name: string
  label_color: string
  text_color: string
  active: unknown
  sort_order: number | null
  css_file_name: string
}

export interface FontPair {
  id: number
  name: string
  secondary_name: string | null
  primary_font_face: string
  secondary_font_face: string | null
  css_file_name: string
}

export interface DesignCategory {
  id: number
  name: string
}

export interface StyleColorRecommendation {
  id: unknown
  style_id: number
  color_id: number
}

/** A stamp or a border of the save-the-date cards. */
export interface MemePicture {
  id: number
  filename: string
}

/** Paths are relative to the host of static pictures. */
export interface PremadeCover {
  id: number
  thumbnail_path: string
  image_path: string
}

/** The contact person for guests. */
export interface ContactPerson {
  name: string | null
  email: string | null
  phone: string | null
}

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

export interface GuestBookEntry {
  id: number
  name: string
  message: string
  created_at: string
}

/** The couple's registry at another store. */
export interface RegistryLink {
  id: number
  brand: string | null
  name: string
  link: string
}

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
