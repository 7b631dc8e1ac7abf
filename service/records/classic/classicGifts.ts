import type { RegistryItem } from '@/shell/records/items'
import type { ClassicGifts, ReceivedGift, ReceivedGiftItem } from '@/shell/records/classicGifts'
import type { Couple } from '../couple'
import {
  BANK_DEPOSIT,
  CASH,
  CHECK,
  CUSTOM,
  isPledged,
  isThere,
  PAYPAL,
  PAYPAL_CP,
  WALLET,
  WEPAY,
  type Gift,
  type Parcel,
} from '../money/gifts'
import { OWN_ITEM } from '../registry'

/** The payment codes of the classic pages. */
const payments: Record<number, [processor: string, name: string]> = {
  [CASH]: ['', 'Cash'],
  [PAYPAL]: ['PAYPAL', 'PayPal'],
  [CHECK]: ['', 'Check'],
  [WALLET]: ['STRIPE_BALANCE', 'Stripe Balance'],
  [WEPAY]: ['WEPAY_CLEAR', 'WePay'],
  [PAYPAL_CP]: ['PAYPAL_CP', 'PayPal'],
  [BANK_DEPOSIT]: ['STRIPE', 'Stripe'],
}

function picturesOf(item: RegistryItem | null, origin: string): Pick<ReceivedGiftItem, 'imgl' | 'imgt'> {
  const card = item?.product?.images[0]?.uri
  const address = (path = card) => (path ? origin + path : '')
  return { imgl: address(item?.image?.largeurl), imgt: address(item?.image?.thumburl) }
}

const itemOf = (origin: string) => (gift: Gift) => ({
  id: gift.id,
  name: gift.itemname,
  price: gift.itemprice,
  number: gift.number,
  ...picturesOf(gift.item, origin),
})

const brandOf = ({ brand, item }: Gift) => brand ?? item?.product?.brand ?? ''
const isGiftCard = (gift: Gift) => Boolean(gift.brand) || (gift.item?.product_id ?? OWN_ITEM) !== OWN_ITEM

/** An order counts as a gift card only if it contains nothing else. */
function kindOf(gifts: Gift[]): Pick<ReceivedGift, 'product_type' | 'brand' | 'isGC'> {
  const money = gifts.find((gift) => !isGiftCard(gift))
  if (!money) return { product_type: 'BALANCE', brand: brandOf(gifts[0]!), isGC: true }
  return { product_type: money.account ? 'TARGET_EXPERIENCE' : 'EXPERIENCE', brand: '', isGC: false }
}

function receivedGift({ settings }: Couple, parcel: Parcel, gifts: Gift[], origin: string): ReceivedGift {
  const [first] = gifts as [Gift]
  const [processor, payment] = payments[first.payment] ?? ['', '']
  const cents = gifts.reduce((sum, { itemprice, number }) => sum + Math.round(itemprice * 100) * number, 0)
  return {
    id: String(first.id),
    items: gifts.map(itemOf(origin)),
    ...kindOf(gifts),
    processor,
    payment: first.payment === CUSTOM ? (settings.payment_type.othertitle ?? 'Other') : payment,
    oneToOne: gifts.some((gift) => gift.is_for_1to1_redemption),
    total: cents / 100,
    message: parcel.message,
    giver: first.name,
    email: parcel.email,
    pledged: Math.floor(Date.parse(first.purchased) / 1000),
    offline: isPledged(first),
    received: parcel.received,
    revealed: parcel.revealed,
    opened: parcel.opened,
    thanked: Number(parcel.thanked),
    notes: parcel.notes,
    usercreated: Number(first.usercreated),
  }
}

/** All items of an order are one gift here, with the id of the first item. */
export function receivedGifts(couple: Couple, origin = ''): ReceivedGift[] {
  const parcels = new Map<Parcel, Gift[]>()
  for (const gift of couple.gifts.purchased.filter(isThere)) {
    parcels.set(gift.parcel, [...(parcels.get(gift.parcel) ?? []), gift])
  }
  return [...parcels].map(([parcel, gifts]) => receivedGift(couple, parcel, gifts, origin))
}

/** The items of a gift of the classic pages, by its id. */
export function giftsById({ gifts }: Couple, id: unknown): Gift[] {
  const first = gifts.purchased.find((gift) => String(gift.id) === String(id))
  return first ? gifts.purchased.filter(({ parcel }) => parcel === first.parcel) : []
}

export const classicGifts = (couple: Couple, origin?: string): ClassicGifts => ({
  list: receivedGifts(couple, origin),
  needsRefresh: 0,
  note_buttons: [],
})
