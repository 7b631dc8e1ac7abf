import { watch } from 'vue'
import { mobileAnalytics } from '@/platform/tracking/analytics'
import { whenReady } from '@/platform/device'
import { pageSession } from '../session/session'

/** The session of the newer pages has the user's fields; the classic pages have the whole record. */
interface SignedIn {
  user_id?: number | string
  userData?: { userid?: number | string }
}

function signedInId(): string {
  const { user_id, userData } = pageSession as SignedIn
  return String(user_id || userData?.userid || '')
}

/** Resolves once the phone is ready and the signed-in user is known. */
export async function whenUserIsKnown(): Promise<string> {
  await whenReady()
  return (
    signedInId() ||
    new Promise((resolve) => watch(signedInId, (id) => resolve(id), { once: true, flush: 'sync' }))
  )
}

/** Can be called at any time during start-up. */
export async function identifyMobileUser(): Promise<void> {
  mobileAnalytics.setUserId(await whenUserIsKnown())
}
