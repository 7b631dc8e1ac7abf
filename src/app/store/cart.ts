import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import { expectShape, isNumber, isRecord, listOf, shape } from '@/shell/guards/shape'
import type { CartItem } from '@/shell/records/website'
import { useResource } from '../requests/useResource'

const isCart = listOf(shape<CartItem>({ cart_item_id: isNumber }))

/** What a guest of the website is about to give. */
export const useCartStore = defineStore('cart', () => {
  const state = shallowReactive({ cartitems: [] as CartItem[] })
  const resource = useResource('cart', state, {
    store({ data }) {
      const { cart } = expectShape(data, isRecord, 'a reply with cart')
      if (!cart) return false
      state.cartitems = expectShape(cart, isCart, 'a cart')
    },
  })

  async function updateUserItem({ userCartItem }: { userCartItem: CartItem[] }): Promise<true> {
    state.cartitems = userCartItem
    return true
  }

  return {
    ...toRefs(state),
    ...resource,
    updateUserItem,
    cartItemCount: computed(() => state.cartitems.length),
    haveItemInCart: (itemId: number | string) =>
      state.cartitems.find((line) => String(line.cart_item_id) === String(itemId)),
  }
})
