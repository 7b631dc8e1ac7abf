import { computed, shallowRef } from 'vue'
import { isSameText } from '@/shell/forms/values'
import { currency } from '@/shell/money'
import type { ItemRedemption } from '@/shell/records/gifts'
import { useItemRedemptionsStore } from '../item_redemptions'
import { useProductsStore } from '../products'
import { loadIfThere } from './loadIfThere'
import { endOfStatus } from './redemptionStatus'

/** A payout that was made on another phone or in another tab. */
export interface OtherPayout {
  id: ItemRedemption['id']
  /** "$50.00 to PayPal", as in the notes about payouts of this page. */
  summary: string
}

/**
 * Finds payouts that were made elsewhere since a payout screen was opened. The couple may not know of them, and could
 * request the same payout twice. Both functions throw if the history cannot be loaded. A server without one (404) cannot
 * tell, which must not prevent all payouts.
 */
export function useOtherPayouts(own: ReadonlySet<OtherPayout['id']>) {
  const history = useItemRedemptionsStore()
  const products = useProductsStore()
  const found = shallowRef<readonly ItemRedemption[]>([])
  let known: Set<OtherPayout['id']> | undefined

  function summaryOf({ brand, redemption_value }: ItemRedemption): string {
    const product = products.products.find((one) => isSameText(one.brand, brand))
    return currency(redemption_value) + (product ? ` to ${product.friendlyname}` : '')
  }

  return {
    otherPayouts: computed(() =>
      found.value.map((one): OtherPayout => ({ id: one.id, summary: summaryOf(one) })),
    ),

    /** Called while a payout screen loads. */
    async noteKnownPayouts(): Promise<void> {
      found.value = []
      known = undefined
      if (await loadIfThere(history.load)) known = new Set(history.item_redemptions.map(({ id }) => id))
    },

    /** Called before money is sent. Each payout is found only once, so the next attempt is sent. */
    async findOtherPayouts(): Promise<boolean> {
      const before = known
      if (!(await loadIfThere(history.loadAnew)) || !before) return false
      found.value = history.item_redemptions.filter(
        (one) => !before.has(one.id) && !own.has(one.id) && endOfStatus(one.status) !== 'failed',
      )
      for (const { id } of found.value) before.add(id)
      const hasFound = found.value.length > 0
      // For the names of the brands.
      if (hasFound) products.ensure().catch(() => undefined)
      return hasFound
    },

    closeOtherPayout(id: OtherPayout['id']): void {
      found.value = found.value.filter((one) => one.id !== id)
    },
  }
}
