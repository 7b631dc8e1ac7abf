import { shallowRef } from 'vue'
import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { currency } from '@/shell/money'
import type { ItemRedemption } from '@/shell/records/gifts'
import { useItemRedemptionsStore } from '../item_redemptions'
import { useProductsStore } from '../products'
import { endOfStatus } from './redemptionStatus'

/** A payout that was made on another phone or in another tab. */
export interface OtherPayout {
  id: number
  /** "$50.00 to PayPal", as in the notes about payouts of this page. */
  summary: string
}

const NONE: readonly OtherPayout[] = []

/**
 * Finds payouts that were made elsewhere since a payout screen was opened. The couple may not know of them, and could
 * request the same payout twice.
 */
export function useOtherPayouts(isOwn: (payout: ItemRedemption) => boolean) {
  const history = useItemRedemptionsStore()
  const products = useProductsStore()
  const otherPayouts = shallowRef(NONE)
  /** Missing if the history could not be loaded. */
  let known: Set<number> | undefined

  function summaryOf({ brand, redemption_value }: ItemRedemption): string {
    const product = products.products.find((one) => one.brand === brand)
    return currency(redemption_value) + (product ? ` to ${product.friendlyname}` : '')
  }

  function noteHistory(): void {
    known = new Set(history.item_redemptions.map(({ id }) => id))
  }

  /** The same array each time: nothing changes for the screens if there was no note. */
  const forgetOtherPayouts = () => void (otherPayouts.value = NONE)

  return {
    otherPayouts,
    forgetOtherPayouts,

    /** Called when a payout screen opens. Nobody waits for it, so the history may take its time. */
    noteKnownPayouts(): void {
      known = undefined
      forgetOtherPayouts()
      history.load().then(noteHistory, () => undefined)
    },

    /** Called before money is sent. Each payout is found only once, so the next attempt is sent. */
    async findOtherPayouts(): Promise<boolean> {
      const earlier = known
      if (!earlier || !(await arrivesSoon(history.loadAnew()))) return false
      const found = history.item_redemptions.filter(
        (one) => !earlier.has(one.id) && !isOwn(one) && endOfStatus(one.status) !== 'failed',
      )
      if (found.length === 0) return false
      await arrivesSoon(products.ensure())
      for (const { id } of found) earlier.add(id)
      otherPayouts.value = found.map((one) => ({ id: one.id, summary: summaryOf(one) }))
      return true
    },

    closeOtherPayout({ id }: OtherPayout): void {
      otherPayouts.value = otherPayouts.value.filter((one) => one.id !== id)
    },
  }
}
