import { useAction } from '@/shell/guards/useAction'
import { openPage } from '@/shell/pages'
import { useConfirmation } from '../../shell/requests/useConfirmation'

/** Leads to where money is taken out, once the couple has proved who it is. */
export function useRedeeming() {
  const { confirm } = useConfirmation()

  const { run: redeemBalance } = useAction(async () => {
    if (await confirm()) openPage('registry-app', { screen: 'gifts/balance/brands' })
  })

  /** Whatever else came with the card, and whatever the wallet holds. */
  const { run: redeemGiftCard } = useAction(async () => {
    if (await confirm()) openPage('registry-app', { screen: 'gifts/your-gift-cards' })
  })

  return { redeemBalance, redeemGiftCard }
}
