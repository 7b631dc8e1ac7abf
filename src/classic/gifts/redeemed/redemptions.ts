import { isNumeric } from '@/shell/guards/shape'
import type { RedeemedItem } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'

export const PREPAID_CARD = 'REWARD-PASS-OPEN-LOOP-MASTERCARD-US'

export const isPayout = (brand: string) => ['PAYPAL-REDEEM', 'VENMO-REDEEM'].includes(brand)
export const isRiduverBrand = (brand: string) => brand.startsWith('RIDUVER')
export const wasReturned = (status: string | undefined) => status === 'FAILED' || status === 'REFUNDED'

/** The codes of one gift card provider are only available if the server allows it. */
export const isOutOfReach = ({ processor }: RedeemedItem) =>
  processor === 'CASHSTAR' && !App.userData.feature.feature_cashstar_lookup_enabled

function phoneText(phone: string): string {
  const digits = phone.replace(/^1/, '')
  return `+1(${digits.slice(0, 3)}) ${digits.slice(3, 6)}-${digits.slice(6)}`
}

/** The account that has received a payout. */
export function payoutContact({ brand, paypal_redeem_request: request }: RedeemedItem): string {
  if (brand === 'PAYPAL-REDEEM') return request?.request_email ?? ''
  if (request?.request_handle) return `@${request.request_handle}`
  return request?.request_phone ? phoneText(request.request_phone) : ''
}

/** The redemption for the last part of a hash, if it has enough data for a screen of its own. */
export function redeemedItemOf(argument: string): RedeemedItem | undefined {
  const id = argument.split('/').at(-1) ?? ''
  if (!/^\d+$/.test(id)) return undefined
  const item = App.userData.balance.redeemedItems.find((one) => Number(one.id) === Number(id))
  if (!item?.data || !isNumeric(item.redemption_value)) return undefined
  return item.brand === 'AMAZON' && !item.data.agcod ? undefined : item
}
