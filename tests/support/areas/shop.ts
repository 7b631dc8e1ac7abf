import { fireEvent, screen, waitFor, within } from '@testing-library/vue'
import { expect, onTestFinished, vi } from 'vitest'
import type { Couple } from '@service/records/couple'
// Imported first, because on a busy machine compiling takes longer than tests wait for a dialog.
import '@/app/site/shop/ShopDialogs.vue'
import { useCartStore } from '@/app/store/cart'
import { useItemsStore } from '@/app/store/items'
import { WV, type BootData } from '@/shell/session/wv'
import { showWebsite } from './website'

type Setting = NonNullable<Parameters<typeof showWebsite>[0]> & {
  /** Additional start data. The default is a registry with a balance in US dollars. */
  session?: Partial<BootData>
  cart?: [name: string, amount: number, quantity: number][]
}

export function setSession(session: Partial<BootData>): void {
  Object.assign(WV, session)
  onTestFinished(() => Object.keys(session).forEach((field) => Reflect.deleteProperty(WV, field)))
}

export const itemNamed = ({ registry }: Couple, name: string) =>
  registry.items.find((item) => item.name.includes(name))!

export const card = (name: string) =>
  within(screen.getByRole('heading', { name: new RegExp(name) }).closest('li')!)
export const dialog = () => within(screen.getAllByRole('dialog').at(-1)!)
export const press = (name: string | RegExp, where: Pick<typeof screen, 'getByRole'> = dialog()) =>
  fireEvent.click(where.getByRole('button', { name }))

export async function openCart(): Promise<void> {
  await press(/^Cart/, screen)
  await screen.findByRole('dialog')
}

/** Renders the website for a guest, after items and cart have loaded. `held` returns the cart on the mock server. */
export async function showShop({ session, cart = [], change, ...setting }: Setting = {}) {
  const user = { id: 4711, payment_type: { online_payment_type: 'BALANCE' } }
  setSession({ user, gateway: 'pay & go', isUsUsd: true, test_data: undefined, ...session })
  const alert = vi.fn<(message: string) => void>()
  vi.stubGlobal('alert', alert)
  const page = await showWebsite({
    as: 'guest',
    ...setting,
    change(couple) {
      const lines = cart.map(([name, amount, quantity]) => ({
        itemid: itemNamed(couple, name).id,
        amount,
        quantity,
      }))
      couple.websiteExtras.carts['browser-'] = { id: 77, lines }
      change?.(couple)
    },
  })
  await waitFor(() => expect(useCartStore()._ts && useItemsStore()._ts).toBeGreaterThan(0))
  const { couple } = page.service
  const held = () =>
    couple.websiteExtras.carts['browser-']?.lines.map(({ itemid, amount, quantity }) => [
      couple.registry.items.find(({ id }) => id === itemid)?.name,
      amount,
      quantity,
    ])
  return { ...page, alert, held }
}
