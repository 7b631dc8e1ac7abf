import { useTimeoutFn } from '@vueuse/core'
import { computed, ref, watch } from 'vue'
import { productAnalytics } from '@/platform/tracking/analytics'
import { showAlert } from '@/platform/dialogs'
import { cannotSendSms, NO_SMS } from '@/shell/code/useCodeEntry'
import { failureWords, UnconfirmedError } from '@/shell/failures'
import { CalledOffError, useSaving } from '@/shell/forms/useSaving'
import { useHasLeft } from '@/shell/guards/useAction'
import type { MfaMethod } from '@/shell/records/contact'
import { useConfirmation } from '../../common/confirmation/useConfirmation'
import { usePhoneStore } from '../../store/phone'
import { useTwoFactorStore } from '../../store/two_factor'
import { useUserStore } from '../../store/user'

const SAVED_FOR = 2000
const NOT_SAVED = 'Your two-factor authentication method was not saved. Please try again.'

/** Changes the two-factor method: first a code by the old method, then one by the new method. */
export function useTwoFactorSettings() {
  const user = useUserStore()
  const phone = usePhoneStore()
  const twoFactor = useTwoFactorStore()
  const { withCode, confirm } = useConfirmation()
  const { submit, isSubmitting, serverError, clearErrors } = useSaving({ whenFailed: NOT_SAVED })
  const hasLeft = useHasLeft()
  const saved = useTimeoutFn(() => undefined, SAVED_FOR, { immediate: false })

  const showsMethods = ref(false)
  const selectedMethod = ref<MfaMethod>('EMAIL')
  /** The new method, while the dialog for its code is open. */
  const methodToProve = ref<MfaMethod>()
  /** The dialog for a code that opens after a method was chosen. A save waits for it. */
  let confirming: Promise<boolean> | undefined

  /** A new phone number is confirmed like a new method. */
  const hasNewPhone = computed(() => selectedMethod.value === 'SMS' && Boolean(phone.unconfirmed_number))
  const isMfaMethodDifferent = computed(() => selectedMethod.value !== user.mfa_method || hasNewPhone.value)

  function showWhatHolds(): void {
    showsMethods.value = Boolean(user.mfa_method)
    selectedMethod.value = phone.can_receive_sms && user.mfa_method !== 'EMAIL' ? 'SMS' : 'EMAIL'
  }

  function select(method: MfaMethod): void {
    selectedMethod.value = method
    clearErrors()
    confirming ??= confirm().finally(() => (confirming = undefined))
  }

  async function requestMethod(method: MfaMethod): Promise<void> {
    if ((await confirming) === false) throw new CalledOffError()
    try {
      await withCode(() => twoFactor.requestMethod(method))
    } catch (error) {
      if (!cannotSendSms(error)) throw error
      void showAlert(NO_SMS)
      throw new CalledOffError()
    }
  }

  async function save(): Promise<void> {
    const method = selectedMethod.value
    if (isMfaMethodDifferent.value && (await submit(() => requestMethod(method))))
      methodToProve.value = method
  }

  async function setMethod(method: MfaMethod): Promise<void> {
    try {
      await twoFactor.setMethod(method)
      productAnalytics.track('2FA Updated')
      saved.start()
    } catch (error) {
      // The message below the form disappears once the outcome is known.
      if (error instanceof UnconfirmedError && !hasLeft()) throw error
      // Shown on any screen, because the couple has entered its code and believes that two-factor sign-in is on.
      void showAlert(failureWords(error, NOT_SAVED))
    } finally {
      methodToProve.value = undefined
    }
  }

  async function onMfaMethodChanged(method: MfaMethod): Promise<void> {
    await submit(() => setMethod(method))
    showWhatHolds()
  }

  watch([() => user.mfa_method, () => phone.can_receive_sms], showWhatHolds, { immediate: true })

  return {
    showsMethods,
    selectedMethod,
    methodToProve,
    hasNewPhone,
    isMfaMethodDifferent,
    saving: isSubmitting,
    serverError,
    showsSaved: saved.isPending,
    select,
    save,
    onMfaMethodChanged,
  }
}
