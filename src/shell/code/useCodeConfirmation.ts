import { createApp, onMounted, onScopeDispose, readonly, ref } from 'vue'
import { showAlert } from '@/platform/dialogs'
import { failureWords, reasonOf, UnconfirmedError } from '../failures'
import { CalledOffError } from '../forms/useSaving'
import { useHasLeft } from '../guards/useAction'
import Confirmation2FAForSettings from './Confirmation2FAForSettings.vue'
import type { ShortTermConfirmation } from './shortTermConfirmation'
import { cannotSendSms, NO_SMS } from './useCodeEntry'

export const needsCode = (error: unknown) => reasonOf(error) === 'Needs 2FA'

interface Options {
  /**
   * When the couple is asked before anything is sent. "if-due" (the standard): with two-factor sign-in on and no
   * confirmation known to hold. "always": the service decides. "if-refused": not beforehand, as for a load.
   */
  ask?: 'if-due' | 'always' | 'if-refused'
  /** The couple has closed the dialog, or no code can reach it. Never called once the screen is left. */
  cancelVerify?: () => void
}

/**
 * The one-time code before a sensitive action. Each generation of pages has its own `useConfirmation` made of this.
 * The screen places no dialog and keeps no pending action:
 *
 *     const { withCode } = useConfirmation()
 *     const payout = await withCode(() => payouts.send(body))
 *
 * One call at a time. What follows the `await` runs only for that call, and only while the screen is there.
 */
export function useCodeConfirmation(confirmation: ShortTermConfirmation) {
  const hasLeft = useHasLeft()
  const isAsking = ref(false)
  let isTaken = false
  let closeDialog: ((isVerified: boolean) => void) | undefined

  onMounted(confirmation.getShortTermFlag)
  onScopeDispose(() => closeDialog?.(false))

  /** Each opening is a dialog of its own, so that no reply to an earlier one can end it. */
  function openDialog(mayBeUnsent: boolean): Promise<boolean> {
    isAsking.value = true
    return new Promise((resolve) => {
      const dialog = createApp(Confirmation2FAForSettings, {
        confirmation,
        mayBeUnsent,
        onCodeVerified: () => closeDialog?.(true),
        onCancelVerify: () => closeDialog?.(false),
      })
      closeDialog = (isVerified) => {
        closeDialog = undefined
        dialog.unmount()
        isAsking.value = false
        resolve(isVerified)
      }
      dialog.config.idPrefix = 'confirmation'
      dialog.mount(document.createElement('div'))
    })
  }

  async function showModal(): Promise<boolean> {
    await confirmation.ensureContact()
    if (hasLeft()) return false
    let mayBeUnsent = false
    try {
      if ((await confirmation.sendCode()) === 'confirmed') return true
    } catch (error) {
      if (cannotSendSms(error)) {
        if (!hasLeft()) await showAlert(NO_SMS)
        return false
      }
      // Without two-factor sign-in there is no code: the service could not be asked, and nothing was changed.
      if (!confirmation.hasMethod()) throw error instanceof UnconfirmedError ? error.cause : error
      // The code may be on its way all the same, and the dialog can ask for a new one.
      mayBeUnsent = true
    }
    return !hasLeft() && openDialog(mayBeUnsent)
  }

  async function askForCode({ cancelVerify }: Options): Promise<void> {
    const isVerified = !hasLeft() && (await showModal())
    if (!isVerified && !hasLeft()) cancelVerify?.()
    if (!isVerified || hasLeft()) throw new CalledOffError()
  }

  async function send<Result>(request: () => Promise<Result>, options: Options): Promise<Result> {
    const { ask = 'if-due' } = options
    if (ask === 'always' || (ask === 'if-due' && confirmation.needConfirmation())) await askForCode(options)
    try {
      return await request()
    } catch (error) {
      if (!needsCode(error)) throw error
    }
    await askForCode(options)
    return request()
  }

  /**
   * Asks for the code if it is due and sends `request`; refused with "Needs 2FA", it asks and sends it once more.
   * Fails with `CalledOffError` when the couple gives no code, the screen is left, or another call is running.
   */
  async function withCode<Result>(request: () => Promise<Result>, options: Options = {}): Promise<Result> {
    if (isTaken || hasLeft()) throw new CalledOffError()
    isTaken = true
    const [outcome] = await Promise.allSettled([send(request, options)])
    isTaken = false
    if (hasLeft()) throw new CalledOffError()
    if (outcome.status === 'rejected') throw outcome.reason
    return outcome.value
  }

  /** The code alone, for a step that sends nothing yet. False wherever `withCode` would be called off. */
  const confirm = (options?: Options): Promise<boolean> =>
    withCode(async () => true, options).catch((error: unknown) => {
      if (!(error instanceof CalledOffError)) void showAlert(failureWords(error))
      return false
    })

  /** `isAsking`: the dialog is open, and a busy overlay would only be in its way. */
  return { withCode, confirm, isAsking: readonly(isAsking) }
}
