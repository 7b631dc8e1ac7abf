import { useAction } from '@/shell/guards/useAction'
import { openPage } from '@/shell/pages'
import { useConfirmation } from '../../shell/requests/useConfirmation'

/** Opens the page for redeeming money after the couple has entered a one-time code. */
export function useRedeeming() {
  const { confirm } = useConfirmation()

  const { run: redeemBalance } = useAction(async () => {
    if (await confirm()) openPage('registry-app', { screen: 'gifts/balance/brands' })
  })

  /** Applies to every gift with a card, whatever else it contains and whatever the balance is. */
  const { run: redeemGiftCard } = useAction(async () => {
    if (await confirm()) openPage('registry-app', { screen: 'gifts/your-gift-cards' })
  })

  return { redeemBalance, redeemGiftCard }
}
