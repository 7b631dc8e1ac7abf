import { inject, provide, ref, shallowRef, type InjectionKey } from 'vue'
import { showAlert } from '@/platform/dialogs'
import { failureWords, isSurelyRefused, reasonOf } from '@/shell/failures'
import { useHasLeft } from '@/shell/guards/useAction'
import { WV } from '@/shell/session/wv'
import { useCartStore } from '../../store/cart'
import { isEditor } from '../shared/coupleOnly'
import { reportGiftAdded } from './reports'

/** A gift card of the registry or of the cart, for its dialog. */
export interface GiftCardOffer {
  itemid: number
  name: string
  description: string | null
  image: string
  options?: number[] | null
}

type ShopDialog =
  | { name: 'cart'; unasked: boolean }
  | { name: 'anyAmount'; amount?: number; isUpdating?: boolean }
  | { name: 'giftCard'; card: GiftCardOffer }

/** The server's error message. The messages of server errors (5xx) are not meant for guests. */
export const refusalOf = (error: unknown) => (isSurelyRefused(error) ? reasonOf(error) : undefined)

function createShop() {
  const cart = useCartStore()
  const hasLeft = useHasLeft()
  /**
   * Only one dialog is open at a time. "Edit" in the cart opens the dialog of the gift, which then opens the cart
   * again.
   */
  const dialog = shallowRef<ShopDialog>()
  const unavailableCartItems = ref(WV.unavailable_cart_items ?? [])

  /** The cart does not open in the editor, nor if the guest has opened another dialog meanwhile. */
  function showCart({ unasked = true } = {}): void {
    if (!isEditor()) dialog.value ??= { name: 'cart', unasked }
  }

  /** Returns whether a change of the cart has succeeded, and shows an error message if not. */
  async function attempt(change: Promise<void>): Promise<boolean> {
    try {
      await change
      return true
    } catch (error) {
      if (!hasLeft()) void showAlert(refusalOf(error) ?? failureWords(error))
      return false
    }
  }

  /** Adds a gift to the cart, reports it to analytics with these properties, and opens the cart. */
  async function addGift(gift: Parameters<typeof cart.updateCart>[0], report: Record<string, unknown>) {
    if (isEditor() || !(await attempt(cart.updateCart(gift)))) return
    reportGiftAdded({ ...report, 'Item quantity': gift.quantity })
    showCart()
  }

  async function removeGift(itemid: number): Promise<void> {
    if (await attempt(cart.removeCartItem({ itemid }))) showCart()
  }

  return {
    dialog,
    unavailableCartItems,
    open: (wanted: ShopDialog) => void (dialog.value = wanted),
    close: () => void (dialog.value = undefined),
    showCart,
    attempt,
    addGift,
    removeGift,
  }
}

const shopKey: InjectionKey<ReturnType<typeof createShop>> = Symbol('shop')

export const provideShop = () => provide(shopKey, createShop())

/** Shared by the item cards, the gift dialogs and the header. */
export function useShop() {
  const shop = inject(shopKey)
  if (!shop) throw new Error('This part belongs on the website page')
  return shop
}
