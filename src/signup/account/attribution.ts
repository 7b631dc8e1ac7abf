import { requestPixel, searchAdConversion } from '@/platform/tracking/advertising'
import { webTag } from '@/platform/tracking/analytics'
import { settings } from '@/platform/settings'
import { goTo } from '@/shell/pages'
import { isEs, isUk } from '../sites'
import { startData } from '../startData'

export type NewUser = Record<string, unknown>

/** Reports a sign-up to the advertising service, and then opens `address` if one is given. */
export function trackAdsConversion(address?: string): void {
  webTag('send', 'event', 'account', 'created')
  const { conversionId, conversionLabel } = settings.searchAds
  const conversion = {
    google_conversion_id: conversionId,
    google_conversion_label: conversionLabel,
    google_conversion_value: 23,
    google_conversion_currency: 'USD',
    google_remarketing_only: false,
    google_conversion_format: '3',
  }
  searchAdConversion(conversion, () => address && goTo(address))
}

/** Identifies the new user for the product analytics. Without an id nothing is reported. */
export function newCouple({ id, creation }: NewUser, weddingDay: string | null) {
  const { user_id, signup_date = null, wedding_date = null } = startData()
  const signedUp = typeof creation === 'string' ? creation.slice(0, 10) : null
  const wedding = id ? weddingDay || undefined : wedding_date
  const identity = id || user_id
  return {
    identity,
    profile: {
      'Sign Up Date': id ? signedUp : signup_date,
      ...(wedding !== undefined && { 'Initially Set Wedding Date': wedding }),
      'Wishvale ID': identity,
    },
  }
}

/** The partner network does not cover the Spanish and the UK sites. */
export async function sendLeadPixel({ id }: NewUser): Promise<void> {
  const { address, merchantId } = settings.affiliateNetwork
  if (!address || isEs() || isUk()) return
  const query = new URLSearchParams({
    amount: '0.00',
    tracking: String(id ?? ''),
    transtype: 'lead',
    couponcode: '',
    merchantID: merchantId,
  })
  await requestPixel(`${address}/sale.cfm?${query}`)
}
