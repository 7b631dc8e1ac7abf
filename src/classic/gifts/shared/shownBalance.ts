import type { BalanceType } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'

/** The couple's own balance, or the other one unless it is empty; `null` if it is not shown. */
export function shownBalance(type: BalanceType): number | null {
  const amount = App.userData.balance.remaining[type]
  const isOwn = (type === 'target') === (App.userData.partner === 'TARGET')
  return isOwn || amount !== 0 ? amount : null
}
