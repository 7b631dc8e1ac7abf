import { watch } from 'vue'
import { mobileAnalytics } from '@/platform/tracking/analytics'
import { whenReady } from '@/platform/device'
import { pageSession } from '../session/session'

/** The newer pages' boot data names the user itself; the classic pages keep the whole user record. */
interface SignedIn {
  user_id?: number | string
  userData?: { userid?: number | string }
}

function signedInId(): string {
  const { user_id, userData } = pageSession as SignedIn
  return String(user_id || userData?.userid || '')
}

/** Resolves once the phone is ready and the service has said who is signed in, in whichever order. */
export async function whenUserIsKnown(): Promise<string> {
  await whenReady()
  return (
    signedInId() ||
    new Promise((resolve) => watch(signedInId, (id) => resolve(id), { once: true, flush: 'sync' }))
  )
}

/** Call it at any time during start-up. */
export async function identifyMobileUser(): Promise<void> {
  mobileAnalytics.setUserId(await whenUserIsKnown())
}
