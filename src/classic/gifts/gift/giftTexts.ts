import { shortCurrency } from '@/shell/money'
import type { ReceivedGift, ReceivedGiftItem } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'
import { formatDate } from '../../shell/gifts/formatDate'
import { getString } from '../../shell/texts'

/** The name of the balance. */
const ownNames = ['Stripe Balance', 'Braintree V2']

export const amountOf = (amount: number | string) => shortCurrency(amount, App.userData.currency.symbol)

function paymentPart({ product_type, payment }: ReceivedGift): string[] {
  if (product_type === 'TARGET_EXPERIENCE') return [getString('via'), 'Target gift registry']
  if (!payment || payment === 'free') return []
  return [getString('via'), ownNames.includes(payment) ? 'Wishvale' : payment]
}

/** The date and kind of a gift. The giver's name is below it, if it is known. */
export function dateLine(gift: ReceivedGift): string {
  const date = formatDate(gift.pledged * 1000)
  const before = (key: 'from' | 'by') => (gift.giver ? [getString(key)] : [])
  if (!gift.offline) return [date, ...paymentPart(gift), ...before('from')].join(' ')
  if (gift.received) return [getString('received'), getString('offline'), date].join(' ')
  return [getString('pledged'), date, ...before('by')].join(' ')
}

export const pictureOf = ({ imgl, imgt }: Partial<ReceivedGiftItem> = {}) =>
  imgl || imgt || `${App.cloudDomain}/_assets/images/items/default_gift.png`

/** The price is shown for each of several items, and for a single item if its quantity is greater than 1. */
export function priceOf({ number, price }: ReceivedGiftItem, count: number): string | undefined {
  if (price === null) return undefined
  if (number > 1) return `${number} x ${amountOf(price)}`
  return count > 1 ? amountOf(price) : undefined
}
