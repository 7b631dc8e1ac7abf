/*
 * Reports a finished classic sign-up to the advertising partners and to product analytics. The
 * analytics profile takes its values from the new user if that has an id, and from the start data
 * otherwise.
 */
import { advertisingTag, microsoftAdsQueue } from '@/platform/advertising'
import { productAnalytics } from '@/platform/analytics'
import { trackGASignup } from '@/shell/native/trackGA'
import { trackAdsConversion, type NewUser } from '../../account/attributionTags'
import { SignupDataStore } from '../../signupData'
import { startData } from '../../startData'

/**
 * An empty wedding date in the store becomes undefined, which leaves the property out of the
 * profile. A null from the start data is still sent.
 */
function whoSignedUp({ id, creation }: NewUser) {
  const { user_id, signup_date = null, wedding_date = null } = startData()
  if (!id) return { id: user_id, signedUp: signup_date, wedding: wedding_date }
  // Keeps only the day: "2027-06-12T08:30:00Z" becomes "2027-06-12".
  const signedUp = typeof creation === 'string' ? creation.slice(0, 10) : null
  return { id, signedUp, wedding: SignupDataStore.get('event_date') || undefined }
}

function reportNewCouple(user: NewUser): void {
  const { id, signedUp, wedding } = whoSignedUp(user)
  // Without an id nobody can be identified, so the event is not tracked either.
  if (!id) return
  productAnalytics.identify(String(id))
  productAnalytics.setProfile({
    'Sign Up Date': signedUp,
    ...(wedding !== undefined && { 'Initially Set Wedding Date': wedding }),
    'Wishvale ID': id,
  })
  productAnalytics.track('Sign Up Successful')
}

/** Fewer partners hear of a couple that signed up here than of one from the newer sign-up. */
export function fireClassicCompletionTags(user: NewUser): void {
  trackAdsConversion()
  advertisingTag('facebook', 'track', 'CompleteRegistration')
  trackGASignup()
  advertisingTag('google', 'event', 'sign_up_complete')
  advertisingTag('snapchat', 'track', 'SIGN_UP')
  advertisingTag('pinterest', 'track', 'signup')
  reportNewCouple(user)
  microsoftAdsQueue.push('event', 'signup', {})
}
