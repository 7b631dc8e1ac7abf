import type { RegistryItem } from '@/shell/records/items'
import { addContact, GIFT_GIVER } from '../contactBook'
import type { Couple } from '../couple'
import { currencyOf } from '../facts'
import { isCounted } from './carts'
import {
  BANK_DEPOSIT,
  CASH,
  CHECK,
  CUSTOM,
  isOutside,
  newParcel,
  PAYPAL,
  PAYPAL_CP,
  WALLET,
  WEPAY,
  type Gift,
  type Parcel,
} from './gifts'
import { currencyId } from './money'
import { OWN_ITEM } from '../registry'

interface GivenItem {
  item: RegistryItem | null
  /** The price of one unit. */
  price: number
  number?: number
  /** Replaces the item's name. */
  name?: string
  /** For a gift card that is not on the list. */
  brand?: string
}

/** The data that a guest enters at the checkout. */
export interface Giving {
  name: string
  /** A code of `waysToPay`. Cash, checks and the custom payment option result in a pledge. */
  payment: number
  items: GivenItem[]
  email?: string
  message?: string
  /** A time in the past, for sample gifts. */
  minutesAgo?: number
}

export interface WayToPay {
  payment: number
  name: string
}

const onlineWays: Partial<Record<string, WayToPay>> = {
  BALANCE: { payment: WALLET, name: 'Card' },
  STRIPE: { payment: BANK_DEPOSIT, name: 'Card' },
  PAYPAL: { payment: PAYPAL, name: 'PayPal' },
  PAYPAL_CP: { payment: PAYPAL_CP, name: 'PayPal' },
  WEPAY: { payment: WEPAY, name: 'Card' },
}

/** Whether guests can pay online. The couple's pages derive the same from the same records. */
function takesOnlinePayments({ settings, user }: Couple): boolean {
  const { online_payment_type: type, countrycode, paypalconfirmed, paypalverified } = settings.payment_type
  if (type === 'PAYPAL') return paypalconfirmed && paypalverified
  if (type !== 'STRIPE') {
    return !settings.payment_issues.some(
      ({ payment_type, status, affected_action }) =>
        payment_type === type?.toLowerCase() && status === 'CURRENT' && affected_action === 'PAYMENTS',
    )
  }
  const { external_account, charges_enabled, action_required, in_review, payout_failed } = settings.stripe
  const isInOrder = external_account && charges_enabled && !action_required && !in_review && !payout_failed
  return countrycode === 'US' || (isInOrder && user.fraud_status !== 'REVIEW_REQUIRED')
}

/** The active payment options, with online payment first. */
export function waysToPay(couple: Couple): WayToPay[] {
  const { online_payment_type, usecash, usecheck, useother, othertitle } = couple.settings.payment_type
  const online = takesOnlinePayments(couple) && onlineWays[online_payment_type ?? '']
  return [
    ...(online ? [online] : []),
    ...(usecash ? [{ payment: CASH, name: 'Cash' }] : []),
    ...(usecheck ? [{ payment: CHECK, name: 'Check' }] : []),
    ...(useother ? [{ payment: CUSTOM, name: othertitle || 'Other' }] : []),
  ]
}

const nextId = ({ gifts }: Couple) => Math.max(8100, ...gifts.purchased.map(({ id }) => id)) + 1

/** Adds the gifts of an order to the beginning of the couple's list. */
function add(
  couple: Couple,
  gifts: Omit<Gift, 'id' | 'currency' | 'denominations' | 'parcel'>[],
  parcel: Parcel,
) {
  const first = nextId(couple)
  const currency = currencyId(currencyOf(couple).code)
  const added = gifts.map((gift, index): Gift => ({
    ...gift,
    id: first + index,
    currency,
    denominations: gift.is_for_1to1_redemption ? [gift.itemprice] : [],
    parcel,
  }))
  const { purchased } = couple.gifts
  const place = purchased.findIndex((other) => other.purchased < (added[0]?.purchased ?? ''))
  purchased.splice(place < 0 ? purchased.length : place, 0, ...added)
  return added
}

/**
 * Records the gifts of a guest: an unopened gift, or a pledge if the guest pays directly. Reduces the remaining
 * numbers of the items, and adds the guest to the address book. The checkout has to check before that whether the
 * items are available.
 */
export function give(couple: Couple, { name, payment, items, minutesAgo = 0, ...words }: Giving): Gift[] {
  const isPledge = isOutside(payment)
  const purchased = new Date(Date.now() - minutesAgo * 60_000).toISOString()
  addContact(couple.guests.contactBook, words.email ?? '', name, GIFT_GIVER)
  const gifts = items.map(({ item, price, number = 1, name: itemname, brand }) => {
    if (item && isCounted(item)) item.numRemaining -= number
    const isCard = payment === WALLET && item !== null && item.product_id !== OWN_ITEM
    const isInWallet = payment === WALLET && !isCard && !brand
    return {
      ...(isInWallet && { account: couple.profile.partner }),
      ...(brand && { brand }),
      item,
      itemname: itemname ?? item?.name ?? '',
      itemprice: price,
      number,
      name,
      purchased,
      payment,
      usercreated: false,
      fund_status: isInWallet ? 'TRANSFERRED' : null,
      order: isPledge ? null : { status: 'PROCESSED' },
      is_for_1to1_redemption: isCard,
    }
  })
  return add(couple, gifts, newParcel({ ...words, received: !isPledge }))
}

/** A gift that the couple records itself. */
export interface RecordedGift {
  giver: string
  email: string
  title: string
  amount: number
  thanked: boolean
}

export function recordGift(couple: Couple, { giver, email, title, amount, thanked }: RecordedGift): Gift {
  const parcel = newParcel({ email, thanked, opened: true, revealed: true })
  const gift = {
    item: null,
    itemname: title,
    itemprice: amount,
    number: 1,
    name: giver,
    purchased: new Date().toISOString(),
    payment: CASH,
    usercreated: true,
    fund_status: null,
    order: null,
    is_for_1to1_redemption: false,
  }
  return add(couple, [gift], parcel)[0]!
}

export function changeRecordedGift(gift: Gift, { giver, email, title, amount, thanked }: RecordedGift): void {
  Object.assign(gift, { name: giver, itemname: title, itemprice: amount })
  Object.assign(gift.parcel, { email, thanked })
}
