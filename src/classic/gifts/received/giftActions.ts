import { settings } from '@/platform/settings'
import { pageAddress } from '@/shell/pages'
import type { ReceivedGift } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'

const LEAST_TO_REDEEM = 5

/** The payment services of the balance and its gift cards. */
const walletProcessors = ['BRAINTREE', 'BRAINTREE_V2', 'STRIPE_BALANCE']

const isOwn = ({ offline, usercreated }: ReceivedGift) => Boolean(offline) || Boolean(usercreated)

export function tagOf(gift: ReceivedGift): string {
  if (!gift.received) return 'Pledged'
  if (isOwn(gift)) return 'Offline'
  if (![...walletProcessors, 'FREE'].includes(gift.processor)) return 'Cash Gift'
  return gift.product_type === 'EXPERIENCE' ? 'Flex Fund' : 'Gift Card'
}

function isTargetGift({ product_type }: ReceivedGift): boolean {
  const { wishvale, target } = App.userData.balance.remaining
  return product_type === 'TARGET_EXPERIENCE' || (target !== null && target > 0 && wishvale === 0)
}

/** The link to the transactions of a gift. */
export function bankActivityOf(gift: ReceivedGift): string | undefined {
  if (isOwn(gift)) return undefined
  if (['PAYPAL', 'PAYPAL_CP'].includes(gift.processor)) return settings.outsidePages.payPalActivity
  if (gift.processor === 'WEPAY_CLEAR') return pageAddress('registry-app', { screen: 'gifts/bank-activity' })
  if (gift.processor !== 'STRIPE') return undefined
  return pageAddress('registry-app', { screen: 'gifts/stripe-bank-activity' })
}

export const isRedeemable = (gift: ReceivedGift) =>
  !isOwn(gift) && walletProcessors.includes(gift.processor) && Boolean(gift.oneToOne)

/** An error is ignored, because the button works without it. */
export function looksTooSmall(gift: ReceivedGift): boolean {
  const balance = App.userData.balance.remaining[isTargetGift(gift) ? 'target' : 'wishvale']
  return balance !== null && balance < LEAST_TO_REDEEM
}
