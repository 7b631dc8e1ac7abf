import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { ConflictError } from '@/shell/failures'
import { isSameText } from '@/shell/forms/values'
import { currency } from '@/shell/money'
import type { ItemRedemption } from '@/shell/records/gifts'
import { useItemRedemptionsStore } from '../item_redemptions'
import { useProductsStore } from '../products'
import { loadIfThere } from './loadIfThere'
import { endOfStatus } from './redemptionStatus'

/**
 * Finds payouts that were made since a payout screen was opened, mostly on another phone or in another tab. The couple
 * may not know of them, and could request the same payout twice. Both loads throw if the history cannot be loaded. A
 * server without one (404) cannot tell, which must not prevent all payouts.
 */
export function useOtherPayouts() {
  const history = useItemRedemptionsStore()
  const products = useProductsStore()
  /** The ids of the payouts that the couple knows of. */
  let known: Set<ItemRedemption['id']> | undefined

  function summaryOf({ brand, redemption_value }: ItemRedemption): string {
    const product = products.products.find((one) => isSameText(one.brand, brand))
    return currency(redemption_value) + (product ? ` to ${product.friendlyname}` : '')
  }

  return {
    noteKnown: (id: ItemRedemption['id']) => void known?.add(id),

    /** Called while a payout screen loads. */
    async noteKnownPayouts(): Promise<void> {
      if (await loadIfThere(history.load)) known = new Set(history.item_redemptions.map(({ id }) => id))
    },

    /** Called before money is sent. Each payout is found only once, so the next attempt is sent. */
    async findOtherPayouts(): Promise<ConflictError | undefined> {
      const before = known
      if (!(await loadIfThere(history.loadAnew)) || !before) return undefined
      const found = history.item_redemptions.filter(
        ({ id, status }) => !before.has(id) && endOfStatus(status) !== 'failed',
      )
      if (found.length === 0) return undefined
      for (const { id } of found) before.add(id)
      // For the names of the brands.
      await arrivesSoon(products.ensure())
      const others = `${found.map(summaryOf).join(' and ')} ${found.length > 1 ? 'were' : 'was'}`
      return new ConflictError(`${others} requested in the meantime. Your new request was not sent.`)
    },
  }
}
