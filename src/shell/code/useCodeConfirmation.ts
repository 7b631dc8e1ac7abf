import { createApp, onMounted, onScopeDispose, readonly, ref } from 'vue'
import { showAlert } from '@/platform/dialogs'
import { failureWords, messageOf, UnconfirmedError } from '../failures'
import { CalledOffError } from '../forms/useSaving'
import { useHasLeft } from '../guards/useAction'
import Confirmation2FAForSettings from './Confirmation2FAForSettings.vue'
import type { ShortTermConfirmation } from './shortTermConfirmation'
import { cannotSendSms, NO_SMS } from './useCodeEntry'

export const needsCode = (error: unknown) => messageOf(error) === 'Needs 2FA'

interface Options {
  /**
   * When to ask for the code before sending the request. "if-due" (default): if two-factor sign-in is on and no
   * confirmation is known to be valid. "always": whenever the server requires it. "if-refused": only after the server
   * has rejected the request, as for a load.
   */
  ask?: 'if-due' | 'always' | 'if-refused'
  /** Called if the couple has closed the dialog, or cannot receive a code. Not called once the screen is closed. */
  cancelVerify?: () => void
}

/**
 * Asks for a one-time code before a sensitive action. The registry app and the classic pages each have their own
 * `useConfirmation`, which is based on this. The screen does not render the dialog itself:
 *
 *     const { withCode } = useConfirmation()
 *     const payout = await withCode(() => payouts.send(body))
 *
 * Only one call runs at a time. The code after the `await` runs only if the request has succeeded and the screen is
 * still open.
 */
export function useCodeConfirmation(confirmation: ShortTermConfirmation) {
  const hasLeft = useHasLeft()
  const isAsking = ref(false)
  let isTaken = false
  let closeDialog: ((isVerified: boolean) => void) | undefined

  onMounted(confirmation.getShortTermFlag)
  onScopeDispose(() => closeDialog?.(false))

  /** Each request opens a new dialog, so that a late response to an earlier one cannot close it. */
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
      // Without two-factor sign-in there are no codes, so the request is not sent.
      if (!confirmation.hasMethod()) throw error instanceof UnconfirmedError ? error.cause : error
      // The code may have been sent despite the error, and the dialog can request a new one.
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
   * Asks for the code if necessary and sends `request`. If the server responds with "Needs 2FA", it asks and sends
   * the request once more. Throws a `CalledOffError` if no code was entered, the screen was closed, or another call
   * is running.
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

  /**
   * Only asks for the code, for a step without a request. Returns false where `withCode` would throw a
   * `CalledOffError`.
   */
  const confirm = (options?: Options): Promise<boolean> =>
    withCode(async () => true, options).catch((error: unknown) => {
      if (!(error instanceof CalledOffError)) void showAlert(failureWords(error))
      return false
    })

  /** `isAsking`: the dialog is open, so the screen should not be covered by an overlay. */
  return { withCode, confirm, isAsking: readonly(isAsking) }
}
