/*
 * Prepares the gift card brands, the remaining balances and the redemption history for the classic
 * pages. The brand list is built once and joins the current brands with older ones that the
 * history can still mention. The balance is computed for a couple on each call, with one history
 * entry per redemption. Payouts to a person get an extra request block that shows where the money
 * went.
 */
import type { ClassicBalance, ClassicBrand, RedeemedItem } from '@/shell/records/classicGifts'
import type { Couple } from '../couple'
import { brands } from '../money/brands'
import { balanceIn, walletBalance, type Redemption } from '../money/gifts'
import { MASS_PAY_BRANDS } from '../money/payouts'

/** Brands that occur in the redemption history, but are no longer available. */
const otherBrands: [id: number, brand: string, name: string, type?: string][] = [
  [206, 'RIDUVER', 'Riduver'],
  [207, 'INACTIVITY-FEE', 'Inactivity Fee'],
  [208, 'AMAZON_PRIME', 'Amazon Prime', 'DESIGNATED'],
  [209, 'AMAZON_AUDIBLE', 'Audible', 'DESIGNATED'],
]

/**
 * Both sources are first brought to the same shape, with categories as plain names, and then
 * numbered together. The older brands thus come last; having no categories, they end up under
 * "Other".
 */
export const classicBrands: ClassicBrand[] = [
  ...brands.map(({ id, brand, friendlyname, product_categories, faceplate_link }) => ({
    id,
    brand,
    friendlyname,
    product_type: 'BALANCE',
    categories: product_categories.map(({ name }) => name),
    faceplate_link: faceplate_link ?? '',
  })),
  ...otherBrands.map(([id, brand, friendlyname, product_type = 'BALANCE']) => ({
    id,
    brand,
    friendlyname,
    product_type,
    categories: [],
    faceplate_link: `giftcard-${id}.jpg`,
  })),
].map(({ categories, ...brand }, index) => ({
  ...brand,
  active: 1,
  product_categories: categories,
  category: categories[0] ?? 'Other',
  orderid: String(index + 1),
  imageid: brand.id,
}))

/**
 * Takes seconds, whereas Date counts in milliseconds. No time zone is given, so the day follows
 * the zone of the running process.
 */
const shortDay = (seconds: number) =>
  new Date(seconds * 1000).toLocaleDateString('en-US', { month: 'short', day: 'numeric', year: 'numeric' })

/**
 * The processing day is not read from the record but set to one day (86,400 seconds) after the
 * request, and only for the status "PROCESSED".
 */
function payoutRequest({ brand, date = 0, status }: Redemption, receiver: string) {
  // Only digits count as a phone number. For VENMO-REDEEM, "5550100" fills request_phone, while
  // "+5550100" or a name fills request_handle; the other field stays null.
  const isPhone = /^\d+$/.test(receiver)
  return {
    request_requested: shortDay(date),
    request_processed: status === 'PROCESSED' ? shortDay(date + 86_400) : null,
    request_email: brand === 'PAYPAL-REDEEM' ? receiver : null,
    request_handle: brand === 'VENMO-REDEEM' && !isPhone ? receiver : null,
    request_phone: brand === 'VENMO-REDEEM' && isPhone ? receiver : null,
  }
}

function redeemedItem(couple: Couple, redemption: Redemption): RedeemedItem {
  const { id, brand, status, redemption_value, date = 0, receiver, account, processor } = redemption
  // A receiver without "@", such as a phone number, is no e-mail address, so the account's address
  // is used instead.
  const email = receiver?.includes('@') ? receiver : couple.account.email
  // The address sits one level deeper for AMAZON than for other brands. The request block is added
  // only for mass pay brands, since spreading false adds nothing.
  return {
    id,
    brand,
    status,
    redemption_value,
    date,
    processor: processor ?? null,
    account_type: account ?? null,
    data: brand === 'AMAZON' ? { agcod: { email } } : { email },
    ...(MASS_PAY_BRANDS.includes(brand) && {
      paypal_redeem_request: payoutRequest(redemption, receiver ?? email),
    }),
  }
}

export function classicBalance(couple: Couple): ClassicBalance {
  const { gifts } = couple
  // Payout brands end in "-REDEEM" and are left out of the list of cards on offer.
  const offered = brands.filter(({ brand }) => !brand.endsWith('-REDEEM'))
  return {
    remaining: { wishvale: walletBalance(gifts), target: balanceIn(gifts, 'TARGET') },
    redeemedItems: gifts.redemptions.map((one) => redeemedItem(couple, one)),
    productLists: {
      wishvale: offered.map(({ brand, friendlyname }) => ({ brand, friendlyname })),
      target: [{ brand: 'TARGET', friendlyname: 'Target' }],
    },
  }
}
