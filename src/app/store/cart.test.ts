import { expect, it } from 'vitest'
import { guestToken } from '@service/session'
import { itemNamed } from '@tests/support/areas/shop'
import { signIn } from '@tests/support/signIn'
import { useCartStore } from './cart'

function asGuest(answer?: (request: Request) => Promise<Response> | undefined) {
  const { service, requests } = signIn((request) => {
    request.headers.set('X-CSRF-TOKEN', guestToken(service.couple))
    return answer?.(request)
  })
  const flights = { itemid: itemNamed(service.couple, 'Flights').id, amount: '100' }
  return { service, requests, flights, cart: useCartStore() }
}

it('sends one request after another, also past a refusal, and keeps one line an item', async () => {
  let running = 0
  let most = 0
  const { service, flights, cart } = asGuest(async (request) => {
    if (request.method === 'POST') most = Math.max(most, ++running)
    return service.fetch(request).finally(() => request.method === 'POST' && running--)
  })
  await cart.updateCart({ ...flights, quantity: 1 })
  const lesson = { itemid: itemNamed(service.couple, 'Surf').id, amount: '55', quantity: 1 }
  const turns = [lesson, { ...lesson, quantity: 99 }].map((change) => cart.updateCart(change))
  turns.push(cart.updateCart({ ...flights, quantity: '2' }))
  expect(cart.isChanging(flights.itemid)).toBe(true)

  const outcomes = await Promise.allSettled(turns)
  expect(outcomes.map(({ status }) => status)).toEqual(['fulfilled', 'rejected', 'fulfilled'])
  expect(cart.cartitems).toMatchObject([{ price: 100, number: 2 }])
  expect([most, cart.isBusy]).toEqual([1, false])
})

it('checks out what the changes under way make of the cart, and nothing if one of them fails', async () => {
  const { requests, flights, cart } = asGuest()
  const verified = () => requests.filter(({ path }) => path === '/cart/verify').map(({ body }) => body)
  void cart.updateCart({ ...flights, quantity: 2 })
  expect(await cart.verify()).toMatch(/^\/order\?/)
  expect(verified()).toEqual([expect.stringContaining('"quant":2')])

  cart.updateCart({ ...flights, quantity: 99 }).catch(() => undefined)
  expect(await cart.verify()).toBeUndefined()
  expect(verified()).toHaveLength(1)
  expect(await cart.verify()).toMatch(/^\/order\?/)
})

it.each([
  ['no answer', () => new Response('', { status: 504 })],
  ['an odd one', () => Response.json({ data: { cart: [{}] } })],
])('reloads the cart when a change gets %s', async (_, reply) => {
  const { service, flights, cart } = asGuest((request) =>
    request.method === 'POST' ? service.fetch(request).then(reply) : undefined,
  )
  await cart.load()
  await cart.updateCart({ ...flights, quantity: 1 })
  expect(cart.cartItemCount).toBe(1)
})

it('adds up to the cent, and numbers that come as texts too', async () => {
  const line = { name: 'Postcard', type: 'EXPERIENCE', requested: 5, remaining: 5 }
  const userCartItem = [
    { ...line, cart_item_id: 1, price: 1.1, number: 3 },
    // Items without a limited number have no remaining number.
    { ...line, cart_item_id: 2, price: '20', number: '1', requested: '-1', remaining: -1 },
  ]
  const { cart } = asGuest(async () => Response.json({ data: { cart: userCartItem } }))
  await cart.load()
  expect([cart.cartTotal, cart.anyAmountLine?.price]).toEqual([23.3, 20])
})
