/*
 * Tests the guest's cart store against the simulated service: the queueing of changes, the
 * checkout, recovery from unclear replies, and the sums. `asGuest` prepares each test and lets it
 * intercept requests.
 */
import { expect, it } from 'vitest'
import { guestToken } from '@service/session'
import { itemNamed } from '@tests/support/areas/shop'
import { signIn } from '@tests/support/signIn'
import { useCartStore } from './cart'

/**
 * Puts the guest's token on each request before anything answers it, so that the service treats
 * the sender as a guest of this couple. An `answer` that returns undefined leaves the request to
 * the service.
 */
function asGuest(answer?: (request: Request) => Promise<Response> | undefined) {
  const { service, requests } = signIn((request) => {
    request.headers.set('X-CSRF-TOKEN', guestToken(service.couple))
    return answer?.(request)
  })
  const flights = { itemid: itemNamed(service.couple, 'Flights').id, amount: '100' }
  return { service, requests, flights, cart: useCartStore() }
}

// Three changes are made, but two are sent: 99 is refused, 1 is replaced by '2' while waiting, and
// '2' goes out. The replaced change still resolves.
it('sends one request after another, also past a refusal, and of those that wait only the last', async () => {
  let running = 0
  const atOnce: number[] = []
  const change = (quantity: number | string) => cart.updateCart({ ...flights, quantity })
  const later: Promise<void>[] = []
  const { service, flights, cart } = asGuest(async (request) => {
    if (request.method !== 'POST') return service.fetch(request)
    // `push` returns the new length, so 1 marks the first request; the other changes are queued
    // while it is running. The recorded values [1, 1] prove that no two requests overlapped.
    if (atOnce.push(++running) === 1) later.push(change(1), change('2'))
    return service.fetch(request).finally(() => running--)
  })
  const refused = change(99)
  expect(cart.isChanging(flights.itemid)).toBe(true)
  await expect(refused).rejects.toThrow()
  await Promise.all(later)
  expect(cart.cartitems).toMatchObject([{ price: 100, number: 2 }])
  expect([atOnce, cart.isBusy]).toEqual([[1, 1], false])
})

// `verify` waits for the pending change, so the quantity 2 is in its request. After a refused
// change it returns undefined and sends nothing; the failure does not block the next attempt.
it('checks out what the changes under way make of the cart, and nothing if one of them fails', async () => {
  const { requests, flights, cart } = asGuest()
  const verified = () => requests.filter(({ path }) => path === '/cart/verify').map(({ body }) => body)
  void cart.updateCart({ ...flights, quantity: 2 })
  expect(await cart.verify()).toMatch(/^\/order\?/)
  expect(verified()).toEqual([expect.stringContaining('"quant":2')])

  // The refusal is expected here; without the `catch` it would surface as an unhandled rejection.
  cart.updateCart({ ...flights, quantity: 99 }).catch(() => undefined)
  expect(await cart.verify()).toBeUndefined()
  expect(verified()).toHaveLength(1)
  expect(await cart.verify()).toMatch(/^\/order\?/)
})

it.each([
  ['no answer', () => new Response('', { status: 504 })],
  ['an odd one', () => Response.json({ data: { cart: [{}] } })],
])('reloads the cart when a change gets %s', async (_, reply) => {
  // The service carries out the change first and only then is its reply swapped, so the count of 1
  // must come from a reload.
  const { service, flights, cart } = asGuest((request) =>
    request.method === 'POST' ? service.fetch(request).then(reply) : undefined,
  )
  await cart.load()
  await cart.updateCart({ ...flights, quantity: 1 })
  expect(cart.cartItemCount).toBe(1)
})

// In floating point 1.1 × 3 is 3.3000000000000003, yet the total has to be exactly 23.3. The texts
// '20' and '1' must count as numbers, or the sum would go wrong.
it('adds up to the cent, and numbers that come as texts too', async () => {
  const line = { cart_id: 'c-77', name: 'Postcard', type: 'EXPERIENCE', requested: 5, remaining: 5 }
  const userCartItem = [
    { ...line, cart_item_id: 1, price: 1.1, number: 3 },
    // Items without a limited number have no remaining number.
    { ...line, cart_item_id: 2, price: '20', number: '1', requested: '-1', remaining: -1 },
  ]
  const { cart } = asGuest(async () => Response.json({ data: { cart: userCartItem } }))
  await cart.load()
  expect([cart.cartTotal, cart.anyAmountLine?.price]).toEqual([23.3, 20])
  expect(await cart.verify()).toContain('cart_id=c-77')
})
