import { useRouter } from 'vue-router'
import { useConfirmation } from '../../../common/confirmation/useConfirmation'
import { useScreenLoad } from '../../../common/useScreenLoad'
import { useStripeBankAccountStore } from '../../../store/stripe_bank_account'
import { useStripeSettingsStore } from '../../../store/stripe_settings'
import { EDIT_PAYMENTS } from '../paymentPages'

/** Loads the account anew and, where one is on file, the bank account; for that the service may want a code. */
export function useBankAccountLoad() {
  const router = useRouter()
  const stripe = useStripeSettingsStore()
  const bankAccount = useStripeBankAccountStore()
  const { withCode } = useConfirmation()
  const cancelVerify = () => void router.replace(EDIT_PAYMENTS)

  async function load(): Promise<void> {
    await stripe.load()
    if (stripe.hasWorkingBankAccount) await withCode(bankAccount.load, { ask: 'if-refused', cancelVerify })
  }

  const loading = useScreenLoad([{ _ts: 0, load, ensure: load }])
  void loading.loadData()
  return loading
}
