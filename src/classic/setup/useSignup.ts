import { effectScope } from 'vue'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { RefusedError } from '@/shell/failures'
import { isRecord, readAs } from '@/shell/guards/shape'
import { CalledOffError } from '@/shell/forms/useSaving'
import { reloadPage } from '@/shell/loads/reloadPage'
import type { ClassicUserData } from '@/shell/records/classic'
import { useClassicSaving } from '../forms/useClassicSaving'
import { App } from '../shell/app'
import { router } from '../shell/navigation/router'
import { sendForm, sendJson } from '../shell/requests/changes'
import { finishSetup, frame } from '../shell/screen/frame'
import { isSetUpNow } from '../shell/start/appData'
import { isUserData } from '../shell/start/userData'
import { getString } from '../shell/texts'

const savings = new WeakMap<ClassicUserData, ReturnType<typeof useClassicSaving>>()

/**
 * Shared by all steps, so that a running sign-up also disables the other steps. The couple can see nowhere whether it
 * has succeeded, but can repeat it.
 */
function savingOf(userData: ClassicUserData) {
  const start = () => useClassicSaving({ whenUnconfirmed: getString('lbl_error_try_again') })
  const saving = savings.get(userData) ?? effectScope(true).run(start)!
  savings.set(userData, saving)
  return saving
}

/** Whether the sign-up was completed on this page. */
const isSignedUp = () => !App.userData.needToSetupAccount || frame.stepAfterSignup !== ''

/** Whether the sign-up is running on this page or was completed here. */
export const hasStartedSignup = () => isSignedUp() || savingOf(App.userData).isSubmitting.value

/** The couple's record after the sign-up, as the server has sent it, and as the screens use it. */
interface SignedUp {
  reply: object
  userData: ClassicUserData
}

/** The answers contain the new password. */
const withoutAnswers = () => ({ ...App.userData, setupData: undefined })

/** Returns `undefined` if the response got lost. */
async function requestSignup(body: Record<string, unknown>): Promise<SignedUp | undefined> {
  // The partner has completed the set-up on another phone. This opens the finished registry.
  if (await isSetUpNow()) {
    reloadPage()
    throw new CalledOffError()
  }
  const earlierPath = App.userData.publishPath
  let isDone = false
  return sendForm('/SendInfo/signup?j=1', body, {
    timeout: 60_000,
    ifLost: {
      reload: async () => (isDone = await isSetUpNow()),
      // The server may complete the set-up only with the request that follows. A new page URL then tells.
      isMade: () =>
        isDone || (Boolean(body.path) && body.path !== earlierPath && App.userData.publishPath === body.path),
    },
    read(reply) {
      // Errors are plain text, even with status 200.
      if (!isRecord(reply) || !reply.userid) throw new RefusedError(reply)
      return { reply, userData: readAs({ ...withoutAnswers(), ...reply }, isUserData, 'the couple’s record') }
    },
  })
}

/** Continues after the sign-up, with the user record from the response. */
export async function finishStep2({ reply, userData }: SignedUp): Promise<void> {
  if (App.userData.partner) {
    sendJson('/users/setup/save', reply, { ifLost: NO_TRACE }).catch(console.error)
  }
  const { partner, payments, isES } = userData
  const isAmerican = payments.currencycode === 'USD' && payments.countrycode === 'US'
  App.userData = { ...userData, needToSetupAccount: true }
  if (partner === 'TARGET') frame.stepAfterSignup = 'setup/claimed'
  else if (isAmerican && !isES) frame.stepAfterSignup = 'setup/giftcards'
  else return finishSetup()
  router.gotoHash(frame.stepAfterSignup)
}

/** Completes the couple's sign-up, once, and continues with the record from the response. */
export function useSignup() {
  const saving = savingOf(App.userData)
  saving.clearErrors()

  /** Returns whether this call has completed the sign-up. */
  async function signUp(body: Record<string, unknown>): Promise<boolean> {
    if (isSignedUp()) return false
    let signedUp: SignedUp | undefined
    const isDone = await saving.submit(
      async () => (signedUp = await requestSignup(body)),
      getString('lbl_error_try_again'),
    )
    if (!isDone || isSignedUp()) return false
    sendJson('users/setup/completed', {}, { ifLost: NO_TRACE }).catch(console.error)
    await finishStep2(signedUp ?? { reply: withoutAnswers(), userData: withoutAnswers() })
    return true
  }

  return { ...saving, signUp }
}
