import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { completeListOf, isRecord, readAs, shape } from '@/shell/guards/shape'
import { isCartItem, type CartItem } from '@/shell/records/website'
import { WV } from '@/shell/session/wv'
import { askForData, sendChange, sendForData } from '../requests/changes'
import { takingTurns } from '@/shell/changes/takingTurns'
import { useResource } from '../requests/useResource'
import { useItemsStore } from './items'

interface CartChange {
  itemid: number
  /** The price of one unit; it replaces the amount of the line. */
  amount: number | string
  quantity: number | string
}

/** Without a quantity, the line is removed. */
type LineChange = Partial<CartChange> & { itemid: number }

/** Guests pay for the whole cart, so no line may be left out. */
const isCart = completeListOf(isCartItem)

const hasCart = shape({ cart: isCart })

const readLines = (list: unknown): CartItem[] => readAs(list, isCart, 'a cart')

export const isAnyAmountLine = ({ requested }: CartItem) => requested === -1

/**
 * Another guest has given the item meanwhile. This affects only the couple's own items, not free amounts or gift
 * cards.
 */
export const isGone = (line: CartItem) =>
  line.type === 'EXPERIENCE' && !isAnyAmountLine(line) && line.remaining < 1

export const toCents = (amount: number) => Math.round(amount * 100) / 100

/** The cart of a guest of the website. */
export const useCartStore = defineStore('cart', () => {
  const state = shallowReactive({ cartitems: [] as CartItem[] })
  /** All queued and running changes. */
  const changing = shallowReactive<LineChange[]>([])
  const queue = takingTurns()
  let failures = 0

  const resource = useResource('cart', state, {
    store({ data }) {
      const { cart } = readAs(data, isRecord, 'a reply with cart')
      if (!cart) return false
      state.cartitems = readLines(cart)
    },
  })

  function updateUserItem({ userCartItem }: { userCartItem: unknown }): void {
    state.cartitems = readLines(userCartItem)
    resource._ts.value = Date.now()
  }

  function noteFailure(error: unknown): never {
    failures++
    // Without a response, the change may have been made. After an error response, another guest may have given the
    // item.
    void resource.refresh()
    void useItemsStore().refresh()
    throw error
  }

  const inTurn = <Result>(request: () => Promise<Result>) => queue(() => request().catch(noteFailure))

  const lineOf = (itemId: number | string) =>
    state.cartitems.find((line) => String(line.cart_item_id) === String(itemId))

  const lastChangeOf = (itemid: number) => changing.filter((one) => one.itemid === itemid).at(-1)

  /**
   * Of several changes of a line that wait for their turn, only the last is sent. `isMade` gets the item's line in the
   * reloaded cart.
   */
  async function changeLine(
    path: string,
    change: LineChange,
    isMade: (line?: CartItem) => boolean,
  ): Promise<void> {
    changing.push(change)
    try {
      await inTurn(async () => {
        if (lastChangeOf(change.itemid) !== change) return
        const ifLost = { reload: resource.load, isMade: () => isMade(lineOf(change.itemid)) }
        const reply = await sendForData(path, change, { ifLost, expect: hasCart })
        if (reply) updateUserItem({ userCartItem: reply.cart })
      })
    } finally {
      changing.splice(changing.indexOf(change), 1)
    }
  }

  const removeCartItem = ({ itemid }: { itemid: number }) =>
    changeLine('/cart/remove', { itemid }, (line) => !line)

  /**
   * Validates the cart on the server and returns the URL of the order page. Items that others have given meanwhile
   * are removed first, because the server would reject them. Returns `undefined` if the cart is then empty, or if a
   * pending change has failed, because the guest would pay for another cart than expected.
   */
  async function verify(): Promise<string | undefined> {
    const failuresBefore = failures
    await Promise.all(
      state.cartitems.filter(isGone).map(({ cart_item_id: itemid }) => removeCartItem({ itemid })),
    )
    return inTurn(async () => {
      const [first] = state.cartitems
      if (!first || failures > failuresBefore) return undefined
      const frontCartItems = state.cartitems.map((line) => ({
        item_id: line.cart_item_id,
        quant: line.number,
      }))
      await sendChange('/cart/verify', { frontCartItems }, { ifLost: NO_TRACE })
      const order = { user_id: String(WV.user?.id), cart_id: String(first.cart_id), g: WV.gateway ?? '' }
      return `/order?${new URLSearchParams(order)}`
    })
  }

  /** For a page that the browser has restored from its cache after Back. */
  const reloadOnReturn = () =>
    inTurn(async () => {
      const { cartItems } = await askForData('/cart/getCartItemsOnBackButton')
      updateUserItem({ userCartItem: cartItems })
    })

  /** After a lost response the guest can try again: at worst, the reminder arrives twice. */
  async function requestReminder(phone: string): Promise<void> {
    await sendChange(
      '/site/request/phone/reminder',
      { user_id: WV.user?.id, phone },
      { outdatesNothing: true, ifLost: NO_TRACE },
    )
  }

  return {
    ...toRefs(state),
    ...resource,
    cartItemCount: computed(() => state.cartitems.length),
    cartTotal: computed(() =>
      toCents(
        state.cartitems.reduce(
          (sum, line) => (isGone(line) ? sum : sum + line.price * (isAnyAmountLine(line) ? 1 : line.number)),
          0,
        ),
      ),
    ),
    anyAmountLine: computed(() => state.cartitems.find(isAnyAmountLine)),
    isBusy: computed(() => changing.length > 0),
    isChanging: (itemid: number) => changing.some((one) => one.itemid === itemid),
    /** The quantity of a line after all changes under way; `undefined` while it is being removed. */
    quantityOf({ cart_item_id, number }: CartItem): number | undefined {
      const last = lastChangeOf(cart_item_id)
      if (!last) return number
      return last.quantity === undefined ? undefined : Number(last.quantity)
    },
    haveItemInCart: lineOf,
    updateCart: (change: CartChange) =>
      changeLine(
        '/cart/update',
        change,
        (line) => line?.number === Number(change.quantity) && line.price === Number(change.amount),
      ),
    removeCartItem,
    verify,
    reloadOnReturn,
    requestReminder,
  }
})
