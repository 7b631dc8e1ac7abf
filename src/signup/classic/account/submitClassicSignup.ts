import { advertisingTag, microsoftAdsQueue } from '@/platform/tracking/advertising'
import { productAnalytics } from '@/platform/tracking/analytics'
import { trackGASignup } from '@/shell/native/trackGA'
import { newCouple, trackAdsConversion, type NewUser } from '../../account/attribution'
import { createAccount } from '../../account/createAccount'
import { signupBody, type SignupBody } from '../../account/signupBody'
import { SignupDataStore } from '../../signupData'

/** Only the newer sign-up asks for these, but a record that was started there can contain them. */
const notAskedHere: (keyof SignupBody)[] = [
  'original_wedding_date',
  'selected_occasion',
  'ab_test_group',
  'departure_date',
  'departue_not_sure',
  'source_option',
  'anniversary_number',
  'anniversary_date',
  'utm',
  'utm_captured_at',
]

function reportNewCouple(user: NewUser): void {
  const { identity, profile } = newCouple(user, SignupDataStore.get('event_date'))
  if (!identity) return
  productAnalytics.identify(String(identity))
  productAnalytics.setProfile(profile)
  productAnalytics.track('Sign Up Successful')
}

/** This sign-up reports to fewer partners than the newer one. */
function fireCompletionTags(user: NewUser): void {
  trackAdsConversion()
  advertisingTag('facebook', 'track', 'CompleteRegistration')
  trackGASignup()
  advertisingTag('google', 'event', 'sign_up_complete')
  advertisingTag('snapchat', 'track', 'SIGN_UP')
  advertisingTag('pinterest', 'track', 'signup')
  reportNewCouple(user)
  microsoftAdsQueue.push('event', 'signup', {})
}

/** Creates the account from the answers. Rejects only if no account was created. */
export function submitClassicSignup(answers: typeof SignupDataStore, password: string): Promise<void> {
  const body: Partial<SignupBody> = signupBody(answers, password)
  for (const field of notAskedHere) delete body[field]
  return createAccount(answers, body, fireCompletionTags)
}
