/** The server sends booleans or numbers. */
type Flag = boolean | number

export interface ReceivedGiftItem {
  id: number | string
  name: string
  price: number
  /** The quantity. */
  number: number
  /** URLs of its pictures; empty without one. */
  imgl: string
  imgt: string
}

/** 1 is a thank-you e-mail, 2 a greeting from the honeymoon, 3 an update to all followers. */
export interface GiftNote {
  messageid: number | string
  type: number
}

/** An order of a guest, in the format of the classic pages. */
export interface ReceivedGift {
  /** Digits; compared as text. */
  id: string
  /** At least one. */
  items: ReceivedGiftItem[]
  /** "BALANCE", "EXPERIENCE", "TARGET_EXPERIENCE", "FREE" or another. */
  product_type: string
  /** Which payment service took the money, such as "STRIPE_BALANCE". */
  processor: string
  /** The couple's name for the payment option. */
  payment: string
  /** Of a gift card, else empty. */
  brand: string
  /** It contains nothing but gift cards. */
  isGC: Flag
  /** It contains a gift card that can only be redeemed as that card. */
  oneToOne: Flag
  /** In the couple's currency; empty if the couple has recorded no amount. */
  total: number | string | null
  message: string | null
  giver: string | null
  email: string | null
  /** In seconds. */
  pledged: number
  /** The guest has promised to pay directly. */
  offline: Flag
  received: Flag
  /** The couple has revealed a pledge, or the code of a gift card. */
  revealed: Flag
  opened: Flag
  /** The couple has marked a thank-you note as sent. */
  thanked: number | string | null
  notes: GiftNote[] | null
  /** The couple has recorded the gift itself. */
  usercreated: number
}

export interface ClassicGifts {
  /** In the order in which they are shown. */
  list: ReceivedGift[]
  /** The list is out of date from the start. */
  needsRefresh?: Flag
  note_buttons?: { url: string; title: string }[]
  /** The redemption history is shown instead of the gifts. */
  showBalance?: boolean
}

export type BalanceType = 'wishvale' | 'target'

/** A redemption of a balance. */
export interface RedeemedItem {
  id: number
  brand: string
  /** "PENDING", "REQUESTED", "PROCESSED", "FAILED" or "REFUNDED". */
  status: string
  /** In dollars. */
  redemption_value: number
  /** In seconds. */
  date: number
  /** The provider of the gift card. */
  processor: string | null
  /** "TARGET" when it came from that balance. */
  account_type: string | null
  /** The account that has received an Amazon card or one of the partner airline. */
  data: { agcod?: { email: string }; email?: string } | null
  /** For payouts to PayPal or Venmo. The dates are formatted. */
  paypal_redeem_request?: {
    request_requested?: string | null
    request_processed?: string | null
    request_email?: string | null
    request_handle?: string | null
    request_phone?: string | null
  } | null
}

export interface ClassicBalance {
  remaining: Record<BalanceType, number>
  redeemedItems: RedeemedItem[]
  /** The brands for each balance. */
  productLists: Partial<Record<BalanceType, { brand: string; friendlyname?: string }[]>>
}

/** A gift card brand, in the format of the classic pages. */
export interface ClassicBrand {
  id: number
  brand: string
  friendlyname?: string
  active: Flag
  /** "BALANCE", "DESIGNATED", "EXPERIENCE" or "TARGET_EXPERIENCE". */
  product_type: string
  product_categories?: string[]
  category: string
  /** An integer as a string. */
  orderid: string
  imageid: number | string
  /** Name of the card picture's file. */
  faceplate_link: string
}

/** The fields of the couple's record for the gift screens. */
export interface GiftUserData {
  gifts: ClassicGifts
  balance: ClassicBalance
  all_brands: ClassicBrand[]
  /** Paths of uploaded pictures by the id of a brand. */
  product_images: Record<string, string>
  /** The server's host, without "https://". */
  apiHost: string
  /** The keys for "&k=" and "&h=" in URLs of the web site. */
  token: string
}
