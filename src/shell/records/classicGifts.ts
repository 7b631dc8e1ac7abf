/** The service mixes flags with their numbers. */
type Flag = boolean | number

export interface ReceivedGiftItem {
  id: number | string
  name: string
  price: number
  /** How many of it. */
  number: number
  /** Addresses of its pictures; empty without one. */
  imgl: string
  imgt: string
}

/** 1 is a thank-you e-mail, 2 a greeting from the honeymoon, 3 an update to all followers. */
export interface GiftNote {
  messageid: number | string
  type: number
}

/** What a guest has given at once, as the classic pages know it. */
export interface ReceivedGift {
  /** Digits; compared as text. */
  id: string
  /** At least one. */
  items: ReceivedGiftItem[]
  /** "BALANCE", "EXPERIENCE", "TARGET_EXPERIENCE", "FREE" or another. */
  product_type: string
  /** Which payment service took the money, such as "STRIPE_BALANCE". */
  processor: string
  /** What the couple calls the way it was paid. */
  payment: string
  /** Of a gift card, else empty. */
  brand: string
  /** There is nothing but gift cards in it. */
  isGC: Flag
  /** There is a gift card in it that is redeemed as that very card. */
  oneToOne: Flag
  /** In the couple's currency; empty when the couple has recorded no amount. */
  total: number | string | null
  message: string | null
  giver: string | null
  email: string | null
  /** In seconds. */
  pledged: number
  /** The guest promised to pay outside the service. */
  offline: Flag
  received: Flag
  /** The couple has uncovered a pledge, or the code of a gift card. */
  revealed: Flag
  opened: Flag
  /** A thank-you note was marked as sent. */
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
  /** The couple looks at what it has redeemed, not at the gifts. */
  showBalance?: boolean
}

export type BalanceType = 'wishvale' | 'target'

/** Money taken out of a balance once. */
export interface RedeemedItem {
  id: number
  brand: string
  /** "PENDING", "REQUESTED", "PROCESSED", "FAILED" or "REFUNDED". */
  status: string
  /** In dollars. */
  redemption_value: number
  /** In seconds. */
  date: number
  /** Who made the gift card. */
  processor: string | null
  /** "TARGET" when it came from that balance. */
  account_type: string | null
  /** Whose account an Amazon card, or one of the partner airline, went to. */
  data: { agcod?: { email: string }; email?: string } | null
  /** Of a payout to PayPal or Venmo; the dates are ready to be shown. */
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
  /** What each balance can buy. */
  productLists: Partial<Record<BalanceType, { brand: string; friendlyname?: string }[]>>
}

/** A gift-card brand as the classic pages know it. */
export interface ClassicBrand {
  id: number
  brand: string
  friendlyname?: string
  active: Flag
  /** "BALANCE", "DESIGNATED", "EXPERIENCE" or "TARGET_EXPERIENCE". */
  product_type: string
  product_categories?: string[]
  category: string
  /** A whole number as text. */
  orderid: string
  imageid: number | string
  /** Name of the card picture's file. */
  faceplate_link: string
}

/** The part of the couple's record that the gift screens read. */
export interface GiftUserData {
  gifts: ClassicGifts
  balance: ClassicBalance
  all_brands: ClassicBrand[]
  /** Paths of uploaded pictures by the id of a brand. */
  product_images: Record<string, string>
  /** The service's host, without "https://". */
  apiHost: string
  /** The key behind "&k=" and "&h=" in addresses of the service's own pages. */
  token: string
}
