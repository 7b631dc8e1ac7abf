/*
 * Keeps the list of suggestions shown in the cart and adds a tapped one to it. The list is
 * computed from the items and the cart, while separate sets remember which suggestions are being
 * added and which free amounts were added. A tap passes isEnabled, is reported, and then updates
 * the cart; the outcome goes into the caller's `failed` ref.
 */
import { computed, shallowReactive, shallowRef, watch, type Ref } from 'vue'
import { useCartStore } from '../../store/cart'
import { useItemsStore } from '../../store/items'
import { NO_OPEN_END, reportCartChange } from '../shop/reports'
import { useShop } from '../shop/shop'
import { maximumAmount } from '../shop/terms'
import { getUpsellItems, type UpsellItem } from './upsellItems'

/** The suggestions in the cart. They stay the same until it is opened again, so that none moves when one is added. */
export function useSuggestions(failed: Ref<boolean | undefined>) {
  const cart = useCartStore()
  const items = useItemsStore()
  const shop = useShop()
  const upsellItems = shallowRef<UpsellItem[]>([])
  const processing = shallowReactive(new Set<UpsellItem>())
  // Holds the suggestion objects themselves, because all free amounts carry the id of the same
  // item and could not be told apart by it.
  const addedAmounts = shallowReactive(new Set<UpsellItem>())

  const giftAnyAmountValue = computed(() => cart.anyAmountLine?.price ?? 0)

  const isAdded = (one: UpsellItem) =>
    one.isAnyItem ? addedAmounts.has(one) : Boolean(cart.haveItemInCart(one.id))
  const fits = (one: UpsellItem) => !one.isAnyItem || one.price + giftAnyAmountValue.value <= maximumAmount()
  const isEnabled = (one: UpsellItem) => !isAdded(one) && !cart.isChanging(one.id) && fits(one)

  async function addUpsellGiftClicked(one: UpsellItem): Promise<void> {
    if (!isEnabled(one)) return
    const { id, product_id, name, price, isAnyItem } = one
    const report = { id, product_id, name, price, ...NO_OPEN_END }
    reportCartChange('added-upsell-item', 'Added Upsell Item From Shopping Cart', report)
    // A free amount is sent as the new total: with 30 in the cart, a suggestion of 50 sends 80.
    const amount = isAnyItem ? price + giftAnyAmountValue.value : price
    failed.value = false
    processing.add(one)
    const isDone = await shop.attempt(cart.updateCart({ amount, itemid: id, quantity: 1 }))
    processing.delete(one)
    if (!isDone) failed.value = true
    else if (isAnyItem) addedAmounts.add(one)
  }

  // If the couple has hidden its item list, no items are suggested either.
  const onOffer = () =>
    items.type === 1 ? items.items.filter((item) => item === items.anyAmountItem) : items.items
  // The source is a boolean, so reloading items that are already loaded does not rebuild the list.
  watch(
    () => items._ts > 0,
    () => (upsellItems.value = getUpsellItems(onOffer(), cart.haveItemInCart)),
    { immediate: true },
  )
  // A falling count does not tell which line was removed, so every free amount can be chosen
  // again.
  watch(
    () => cart.cartItemCount,
    (now, before) => now < before && addedAmounts.clear(),
  )

  return { upsellItems, processing, isAdded, isEnabled, addUpsellGiftClicked }
}
