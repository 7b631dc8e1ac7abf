import { useAction } from '@/shell/guards/useAction'
import { openPage } from '@/shell/pages'
import type { ReceivedGift } from '@/shell/records/classicGifts'
import { useConfirmation } from '../../shell/requests/useConfirmation'
import { router } from '../../shell/navigation/router'
import { isTargetGift } from './giftActions'

/** Leads to where money is taken out, once the couple has proved who it is. */
export function useRedeeming() {
  const { confirm } = useConfirmation()

  const { run: redeemBalance } = useAction(async () => {
    if (await confirm()) openPage('registry-app', { screen: 'gifts/balance/brands' })
  })

  const { run: redeemGift } = useAction(async (gift: ReceivedGift) => {
    if (!(await confirm())) return
    if (gift.product_type === 'BALANCE') openPage('registry-app', { screen: 'gifts/your-gift-cards' })
    else router.gotoHash(isTargetGift(gift) ? 'gifts/partners/target/balance/brands' : 'gifts/balance/brands')
  })

  return { redeemBalance, redeemGift }
}
