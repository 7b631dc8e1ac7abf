import { advertisingTag, microsoftAdsQueue, tiktokEvent } from '@/platform/tracking/advertising'
import { productAnalytics, tagManagerQueue } from '@/platform/tracking/analytics'
import { newCouple, trackAdsConversion, type NewUser } from '../../account/attribution'
import { createAccount } from '../../account/createAccount'
import { signupBody } from '../../account/signupBody'
import { loadCampaignParams } from '../../campaignParams'
import { SignupDataStore } from '../../signupData'

const { get } = SignupDataStore

function reportNewCouple(user: NewUser): void {
  const { identity, profile } = newCouple(user, get('original_date') || get('event_date'))
  if (!productAnalytics.isStarted || !identity) return
  const { utm } = loadCampaignParams()
  productAnalytics.identify(String(identity))
  productAnalytics.setProfile({
    ...profile,
    'Signup Source': get('source_option')?.option_name ?? null,
    'Active Life Event Type': get('selected_occasion') || null,
    ...utm,
  })
  productAnalytics.track('Signup Complete', { user_id: identity, ...utm })
  tagManagerQueue.push({ event: 'signup_completed' })
}

/** Reports the sign-up to the advertising partners. Their errors are ignored. */
function fireCompletionTags(user: NewUser): void {
  trackAdsConversion()
  advertisingTag('facebook', 'track', 'CompleteRegistration')
  advertisingTag('google', 'event', 'sign_up_complete')
  advertisingTag('snapchat', 'track', 'SIGN_UP')
  advertisingTag('pinterest', 'track', 'signup')
  reportNewCouple(user)
  microsoftAdsQueue.push('event', 'signup', {})
  tiktokEvent('CompleteRegistration')
}

/** Creates the account from the answers. */
export const submitSignup = (answers: typeof SignupDataStore, password: string) =>
  createAccount(answers, signupBody(answers, password), fireCompletionTags)
