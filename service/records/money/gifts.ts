import type { GiftNote } from '@/shell/records/classicGifts'
import type { BalanceAccount, ItemRedemption, PurchasedGift } from '@/shell/records/gifts'
import { currencyId } from './money'
import { daysAgo, daysSince } from '../moments'
import type { Profile } from '../profile'
import type { Registry } from '../registry'

/** An order of a guest. All its gifts share this record. */
export interface Parcel {
  email: string
  message: string
  /** False for a pledge: the guest has promised to pay directly. */
  received: boolean
  /** The couple has opened the gift. */
  opened: boolean
  /** The couple has revealed a pledge, or the code of a gift card. */
  revealed: boolean
  thanked: boolean
  notes: GiftNote[]
}

export interface Gift extends PurchasedGift {
  itemprice: number
  parcel: Parcel
  /** The partner balance that has received it instead of the couple's own. */
  account?: 'TARGET'
  /** A gift card that is not on the couple's list. */
  brand?: string
}

export interface Redemption extends ItemRedemption {
  redemption_value: number
  /** In seconds. */
  date?: number
  /** The donation that was paid with the redemption. */
  wv_tip_amount?: number
  /** The receiver: a PayPal address, a Venmo name or an Amazon customer. */
  receiver?: string
  /** The partner balance that it was taken from instead of the couple's own. */
  account?: 'TARGET'
  /** The provider of the gift card. */
  processor?: string
  /** The gift, for the redemption of a single gift card. */
  purchased_id?: number
  /** For a pending redemption: the number of status requests until it ends, and the result. */
  course?: { looks: number; outcome: string }
}

export interface Gifts {
  purchased: Gift[]
  redemptions: Redemption[]
}

/** The payment codes, by the couple's payment type. */
export const CASH = 1
export const PAYPAL = 2
export const CUSTOM = 3
export const CHECK = 4
export const WALLET = 8
export const WEPAY = 10
export const PAYPAL_CP = 11
export const BANK_DEPOSIT = 12

/** The last day of the older payment provider. */
const WEPAY_END = '2020-03-30'

const ANY_AMOUNT = 'Gift Any Amount'
const GIFT_CARD = 'Cedar & Clay'

type Row = [days: number, name: string, item: string, price: number, message: string, status?: string]

/** Newest first. The first three have not been opened yet. */
const given: Row[] = [
  [0.2, 'Grace Kim', 'Sunset Sail for Two', 120, 'Bring sunscreen and each other. So happy for you both!'],
  [1, 'Tom & Julia Becker', 'Flights to Lisbon', 100, 'Window seat for Ana, please. Ben can have the aisle.'],
  [3, 'Priya Shah', 'Tram & Tapas Tour', 45, 'One small plate is on me. All right, several.'],
  [6, 'Maria Silva', 'Night at a Mountain Lodge', 180, 'Um beijo grande from Mum. Send photos!'],
  [9, 'Daniel Okafor', ANY_AMOUNT, 50, 'For the first round at the airport.'],
  [14, 'Hannah Cole', 'Cooking Class', 75, 'I expect to be invited for pastéis.'],
  [15, 'Noah Wright', 'Cooking Class', 75, 'Same as Hannah. We will both be there.'],
  [22, 'Aunt Rosa', 'Linen Bedding', 140, 'Good sleep is half a marriage, my dears.'],
  [30, 'Lucas Meyer', 'Dinner by the Harbour', 95, 'Order the sardines!'],
  [37, 'Emma Lindgren', GIFT_CARD, 50, 'For the bowls you kept looking at.'],
  [45, 'Margaret & Phil Carter', 'Flights to Lisbon', 100, 'Have a wonderful journey. Love, Mum and Dad'],
  [58, 'Olivia Brown', 'Sunset Sail for Two', 120, 'To calm water and long evenings.'],
  [71, 'Michael Chen', ANY_AMOUNT, 25, 'Ice cream money. Spend it on nothing sensible.'],
  [80, 'Grandpa Joe', ANY_AMOUNT, 65, 'In an envelope, the way it should be.'],
]

const secondsAgo = (days: number) => Math.floor(Date.now() / 1000 - days * 86_400)

const redeemed: Redemption[] = [
  { id: 5203, status: 'PROCESSED', brand: 'HARBOURAIR', redemption_value: 200, date: secondsAgo(27) },
  { id: 5202, status: 'REFUNDED', brand: 'FERNHOTELS', redemption_value: 75, date: secondsAgo(40) },
  { id: 5201, status: 'PROCESSED', brand: 'PAYPAL-REDEEM', redemption_value: 100, date: secondsAgo(55) },
]

export const newParcel = (known: Partial<Parcel> = {}): Parcel => ({
  email: '',
  message: '',
  received: true,
  opened: false,
  revealed: false,
  thanked: false,
  notes: [],
  ...known,
})

export const mailbox = (name: string) => `${name.toLowerCase().replace(/[^a-z]+/g, '.')}@example.com`

/** Three gifts every eleven weeks, newest first. Some were refunded. */
function givenOverYears(since: string): Row[] {
  const rows: Row[] = []
  for (let days = daysSince(since) - 70.7; days > 100; days -= rows.length % 3 ? 4 : 69) {
    const [, name, , price, message] = given[rows.length % (given.length - 1)]!
    const status = rows.length % 11 === 2 ? 'REFUNDED' : rows.length % 29 === 28 ? 'DISPUTED' : undefined
    rows.unshift([days, name, ANY_AMOUNT, price, message, status])
  }
  return rows
}

function onlineCode({ countrycode, usesSite, since }: Profile, days: number): number {
  if (since) return days > daysSince(WEPAY_END) ? WEPAY : BANK_DEPOSIT
  if (countrycode !== 'US') return BANK_DEPOSIT
  if (usesSite) return WALLET
  return days > 50 ? WEPAY : PAYPAL
}

/** Reduces the remaining numbers of the items that were given. */
export function createGifts(profile: Profile, { items }: Registry): Gifts {
  if (profile.progress !== 'settled') return { purchased: [], redemptions: [] }
  const rows = profile.since ? [...given, ...givenOverYears(profile.since)] : given
  const purchased = rows.map(
    ([days, name, itemname, itemprice, message, status = 'PROCESSED'], index): Gift => {
      const isCard = itemname === GIFT_CARD
      const isCash = index === given.length - 1
      const payment = isCash ? CASH : onlineCode(profile, days)
      const isInWallet = payment === WALLET && !isCard
      return {
        id: 8100 + rows.length - index,
        item: items.find((item) => item.name === itemname) ?? null,
        itemname,
        itemprice,
        number: 1,
        currency: currencyId(profile.currencycode),
        name,
        purchased: daysAgo(days),
        payment,
        usercreated: isCash,
        ...(profile.partner && isInWallet && { account: profile.partner }),
        fund_status: isInWallet ? (index === 0 ? 'UNPROCESSED' : 'TRANSFERRED') : null,
        order: isCash ? null : { status },
        is_for_1to1_redemption: isCard,
        denominations: isCard ? [itemprice] : [],
        parcel: newParcel({
          email: isCash ? '' : mailbox(name),
          message: isCash ? '' : message,
          opened: index > 2,
          revealed: index > 2,
          thanked: index > 5,
        }),
      }
    },
  )
  for (const item of items) {
    const requested = Number(item.numRequested)
    const shares = purchased.filter((gift) => gift.item === item).length
    if (requested > 0) item.numRemaining = requested - shares
  }
  return {
    purchased,
    redemptions: purchased.some(({ payment }) => payment === WALLET)
      ? redeemed.map((one) => ({ ...one, account: profile.partner }))
      : [],
  }
}

export const hasLeftWallet = ({ status }: Redemption) => !['FAILED', 'REFUNDED'].includes(status)

/** Whether the gift was received. A pending order can still fail. */
export const isThere = ({ order }: Gift) => !order || order.status === 'PROCESSED'

const HOUR = 3_600_000

/** Payment options for direct payment. */
export const isOutside = (payment: number) => [CASH, CHECK, CUSTOM].includes(payment)

/** Whether the guest has promised to pay directly. */
export const isPledged = ({ payment, usercreated }: Gift) => !usercreated && isOutside(payment)

/** Pledges are shown after an hour, because guests can still cancel them. */
export const isHidden = (gift: Gift) => isPledged(gift) && Date.parse(gift.purchased) > Date.now() - HOUR

/** The gifts, in the format of the registry app. */
export const purchasedGifts = ({ purchased }: Gifts) =>
  purchased
    .filter((gift) => !isHidden(gift))
    .map(({ parcel, ...gift }): PurchasedGift => ({ ...gift, opened: parcel.opened }))

/** The balance: received gifts minus redemptions, rounded to cents. */
export function balanceIn({ purchased, redemptions }: Gifts, account?: 'TARGET'): number {
  const received = purchased.filter((gift) => gift.fund_status === 'TRANSFERRED' && gift.account === account)
  const taken = redemptions.filter((one) => hasLeftWallet(one) && one.account === account)
  const sum =
    received.reduce((total, gift) => total + gift.itemprice * gift.number, 0) -
    taken.reduce((total, one) => total + one.redemption_value + (one.wv_tip_amount ?? 0), 0)
  return Math.round(sum * 100) / 100
}

export const walletBalance = (gifts: Gifts) => balanceIn(gifts)

/** The balance for the next payout: the partner balance only if the couple's own is empty. */
export const payingAccount = (gifts: Gifts) =>
  walletBalance(gifts) <= 0 && balanceIn(gifts, 'TARGET') > 0 ? 'TARGET' : undefined

export const availableBalance = (gifts: Gifts) => balanceIn(gifts, payingAccount(gifts))

export function balanceAccounts(gifts: Gifts): Record<string, BalanceAccount> {
  const hasPartner = gifts.purchased.some(({ account }) => account === 'TARGET')
  return {
    WISHVALE: { balance: walletBalance(gifts) },
    ...(hasPartner && { TARGET: { balance: balanceIn(gifts, 'TARGET') } }),
  }
}
