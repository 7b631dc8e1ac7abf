import { useRouter } from 'vue-router'
import { useLoadCover } from '@/shell/loads/useLoadCover'
import { useConfirmation } from '../../../common/confirmation/useConfirmation'
import { useStripeBankAccountStore } from '../../../store/stripe_bank_account'
import { useStripeSettingsStore } from '../../../store/stripe_settings'
import { EDIT_PAYMENTS } from '../paymentPages'

/** Reloads the settings and, if there is one, the bank account, for which the server can require a code. */
export function useBankAccountLoad() {
  const router = useRouter()
  const stripe = useStripeSettingsStore()
  const bankAccount = useStripeBankAccountStore()
  const { withCode } = useConfirmation()
  const { waitFor, ...cover } = useLoadCover()
  const cancelVerify = () => void router.replace(EDIT_PAYMENTS)

  async function load(): Promise<void> {
    await stripe.load()
    if (stripe.hasWorkingBankAccount) await withCode(bankAccount.load, { ask: 'if-refused', cancelVerify })
  }

  const loadData = () => waitFor(load)
  void loadData()
  return { ...cover, loadData }
}
