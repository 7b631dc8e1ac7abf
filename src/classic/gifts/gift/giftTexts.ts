import type { ReceivedGift, ReceivedGiftItem } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'
import { formatDate } from '../../shell/gifts/formatDate'
import { getString } from '../../shell/texts'

/** How the couple knows its own wallet. */
const ownNames = ['Stripe Balance', 'Braintree V2']

/** Whole amounts stand without cents. */
export const amountOf = (amount: number | string) =>
  `${App.userData.currency.symbol}${Number(amount) % 1 ? Number(amount).toFixed(2) : amount}`

function paymentPart({ product_type, payment }: ReceivedGift): string[] {
  if (product_type === 'TARGET_EXPERIENCE') return [getString('via'), 'Target gift registry']
  if (!payment || payment === 'free') return []
  return [getString('via'), ownNames.includes(payment) ? 'Wishvale' : payment]
}

/** When and how a gift came; the giver's name stands below. */
export function whenLine(gift: ReceivedGift): string {
  const date = formatDate(gift.pledged * 1000)
  if (!gift.offline) return [date, ...paymentPart(gift), getString('from')].join(' ')
  if (gift.received) return [getString('received'), getString('offline'), date].join(' ')
  return [getString('pledged'), date, getString('by')].join(' ')
}

export const pictureOf = ({ imgl, imgt }: Partial<ReceivedGiftItem> = {}) =>
  imgl || imgt || `${App.cloudDomain}/_assets/images/items/default_gift.png`

/** Among several items each tells its price; a single one only when there is more than one of it. */
export function priceOf({ number, price }: ReceivedGiftItem, count: number): string | undefined {
  if (number > 1) return `${number} x ${amountOf(price)}`
  return count > 1 ? amountOf(price) : undefined
}
