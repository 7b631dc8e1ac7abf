import {
  advertisingTag,
  microsoftAdsQueue,
  requestPixel,
  searchAdConversion,
  tiktokEvent,
} from '@/platform/advertising'
import { productAnalytics, tagManagerQueue, webTag } from '@/platform/analytics'
import { settings } from '@/platform/settings'
import { goTo } from '@/shell/pages'
import { loadCampaignParams } from '../campaignParams'
import { SignupDataStore } from '../signupData'
import { startData } from '../startData'

export type NewUser = Record<string, unknown>

/** Reports a sign-up that an advertisement led to; opens `address` once that is done, if one is given. */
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

const dayOfCreation = ({ creation }: NewUser) => (typeof creation === 'string' ? creation.slice(0, 10) : null)

function whoSignedUp(user: NewUser) {
  const { user_id, signup_date = null, wedding_date = null } = startData()
  if (!user.id) return { identity: user_id, signedUp: signup_date, wedding: wedding_date }
  const wedding = SignupDataStore.get('original_date') || SignupDataStore.get('event_date') || undefined
  return { identity: user.id, signedUp: dayOfCreation(user), wedding }
}

function reportNewCouple(user: NewUser): void {
  const { identity, signedUp, wedding } = whoSignedUp(user)
  if (!productAnalytics.isStarted || !identity) return
  const { utm } = loadCampaignParams()
  productAnalytics.identify(String(identity))
  productAnalytics.setProfile({
    'Sign Up Date': signedUp,
    ...(wedding !== undefined && { 'Initially Set Wedding Date': wedding }),
    'Signup Source': SignupDataStore.get('source_option')?.option_name ?? null,
    'Wishvale ID': identity,
    'Active Life Event Type': SignupDataStore.get('selected_occasion') || null,
    ...utm,
  })
  productAnalytics.track('Signup Complete', { user_id: identity, ...utm })
  tagManagerQueue.push({ event: 'signup_completed' })
}

/** Tells the advertising partners of a new couple. None of them can stop the sign-up. */
export function fireCompletionTags(user: NewUser): void {
  trackAdsConversion()
  advertisingTag('facebook', 'track', 'CompleteRegistration')
  advertisingTag('google', 'event', 'sign_up_complete')
  advertisingTag('snapchat', 'track', 'SIGN_UP')
  advertisingTag('pinterest', 'track', 'signup')
  reportNewCouple(user)
  microsoftAdsQueue.push('event', 'signup', {})
  tiktokEvent('CompleteRegistration')
}

/** The partner network does not cover the Spanish-language and the UK site. */
const isLeftOut = (host: string) =>
  [settings.domains.es_US, settings.domains.en_GB].some((domain) =>
    host.includes(domain.split('.')[1] ?? domain),
  )

export async function sendLeadPixel({ id }: NewUser): Promise<void> {
  const { address, merchantId } = settings.affiliateNetwork
  if (!address || isLeftOut(location.hostname)) return
  const query = new URLSearchParams({
    amount: '0.00',
    tracking: String(id ?? ''),
    transtype: 'lead',
    couponcode: '',
    merchantID: merchantId,
  })
  await requestPixel(`${address}/sale.cfm?${query}`)
}
