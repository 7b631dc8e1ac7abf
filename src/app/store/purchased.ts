import { defineStore } from 'pinia'
import { computed } from 'vue'
import { ORDER_STATUS_PROCESSED, PAYMENT_WEPAY_CLEAR } from '@/shell/appConstants'
import { isKnownGift, type PurchasedGift } from '@/shell/records/gifts'
import { itemImages } from '../addresses/itemImages'
import { useListResource } from '../requests/useListResource'

const isProcessed = (gift: PurchasedGift) => gift.order?.status === ORDER_STATUS_PROCESSED

/** The gifts that the couple has received. */
export const usePurchasedStore = defineStore('purchased', () => {
  const module = useListResource('purchased', isKnownGift)
  const all = module.purchased
  /** A pending order can still fail, so its gift does not count yet. */
  const giftsToShow = computed(() => all.value.filter((gift) => !gift.order || isProcessed(gift)))
  const findById = (id: number) => all.value.find((gift) => gift.id === id)

  return {
    ...module,
    isLive: true,
    giftsToShow,
    purchasedCount: computed(() => giftsToShow.value.length),
    /** Without the gifts whose price is unknown. Show `UnpricedGifts` with it. */
    purchasedTotalAmount: computed(() =>
      giftsToShow.value.reduce((total, { itemprice, number }) => total + (itemprice ?? 0) * number, 0),
    ),
    unpricedCount: computed(() => giftsToShow.value.filter(({ itemprice }) => itemprice === null).length),
    findByIndex: (index: number) => all.value[index],
    findById,
    purchasedImage: (id: number) => itemImages.imageURL(findById(id)?.item),
    hasWePayClearGift: computed(() => all.value.some(({ payment }) => payment === PAYMENT_WEPAY_CLEAR)),
    oneToOneGiftCards: computed(() =>
      all.value.filter((gift) => isProcessed(gift) && gift.is_for_1to1_redemption),
    ),
  }
})
