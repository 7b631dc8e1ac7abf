import { fireEvent, screen, waitFor, within } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import type { Couple } from '@service/records/couple'
import { dialog, itemNamed, openCart, press, showShop } from '@tests/support/areas/shop'
import { WV } from '@/shell/session/wv'

const SORRY = 'Sorry, there was an error. Please try again.'
const total = () => document.querySelector('[data-id=cart-total-amount]')?.textContent
const checkout = () => dialog().getByRole<HTMLButtonElement>('button', { name: 'Checkout' })
const checkOut = () => fireEvent.submit(checkout().form!)
const leaving = () => vi.spyOn(location, 'assign').mockReturnValue()
const failing = (path: string, status: number) => (request: Request) =>
  request.url.includes(path) ? Response.json({ message: 'Deadlock' }, { status }) : undefined
const surfLessons = (number: number) => (couple: Couple) =>
  void (itemNamed(couple, 'Surf').numRemaining = number)

it('counts every tap on a quantity within the remaining number, and removes the line', async () => {
  const { sent, held } = await showShop({ cart: [['Surf', 55, 1]], change: surfLessons(4) })
  await openCart()
  await press('One less')
  await press('One more')
  await press('One more')
  await press('One more')
  dialog().getByText('4')
  await press('One more')
  await waitFor(() => expect(total()).toBe('$220'))
  expect(sent('/cart/update')).toMatchObject([{ quantity: 2 }, { quantity: 4 }])
  expect(Object.values(WV.test_data?.item_quantity_updates ?? {})).toEqual([3])
  await press('Remove Surf Lesson')
  await screen.findByText('Your cart is empty!')
  expect(held()).toEqual([])
})

it('shows an error after a failed change, and keeps the line', async () => {
  const { alert } = await showShop({ cart: [['Surf', 55, 1]], answer: failing('/cart/remove', 500) })
  await openCart()
  await press('Remove Surf Lesson')
  await dialog().findByText(SORRY)
  expect(alert).toHaveBeenCalledExactlyOnceWith(SORRY)
  expect(total()).toBe('$55')
})

it('edits each gift card from its own amount, and comes back to the cart', async () => {
  const { held } = await showShop({ cart: [['Cedar', 60, 1], ['Harbour Air', 150, 1]] }) // prettier-ignore
  await openCart()
  await press('Edit Harbour Air')
  const amount = dialog().getByLabelText<HTMLSelectElement>('Gift Amount ($25 - $500)')
  expect(amount.value).toBe('150')
  await fireEvent.update(amount, '400')
  await press('Update')
  await waitFor(() => expect(total()).toBe('$460'))
  await press('Edit Cedar & Clay')
  expect(dialog().getByLabelText<HTMLSelectElement>(/Gift Amount/).value).toBe('60')
  await press('Remove')
  await waitFor(() => expect(total()).toBe('$400'))
  expect(held()).toEqual([['Harbour Air', 400, 1]])
})

it('has the cart confirmed once, and leaves for the order page', async () => {
  const leave = leaving()
  const { sent, service } = await showShop({ cart: [['Surf', 55, 2], ['Any Amount', 40, 1]], change: surfLessons(2) }) // prettier-ignore
  await openCart()
  await checkOut()
  await checkOut()
  await waitFor(() => expect(leave).toHaveBeenCalled())
  await checkOut()
  const idOf = (name: string) => itemNamed(service.couple, name).id
  expect(sent('/cart/verify')).toEqual([
    { frontCartItems: [{ item_id: idOf('Surf'), quant: 2 }, { item_id: idOf('Any Amount'), quant: 1 }] }, // prettier-ignore
  ])
  expect(leave.mock.calls.join()).toMatch(/\/order\?user_id=4711&cart_id=77&g=pay\+%26\+go$/)
})

it('stays in the cart if others have given it meanwhile, and its quantity can be reduced to what is left', async () => {
  const leave = leaving()
  const { alert, service, held } = await showShop({ cart: [['Flights', 100, 5]] })
  await openCart()
  itemNamed(service.couple, 'Flights').numRemaining = 2
  await checkOut()
  await waitFor(() => expect(alert).toHaveBeenCalledWith('Only 2 of "Flights to Lisbon" can still be given.'))
  await screen.findByText(/^2 remaining$/, {
    selector: `[data-id="${itemNamed(service.couple, 'Flights').id}"] *`,
  })
  await press('One less')
  await waitFor(() => expect(held()).toEqual([['Flights to Lisbon', 100, 2]]))
  expect(leave).not.toHaveBeenCalled()
})

it('marks what another guest has given meanwhile, and checks out without it', async () => {
  const leave = leaving()
  const { alert, service, held } = await showShop({ cart: [['Surf', 55, 1], ['Flights', 100, 1]] }) // prettier-ignore
  await openCart()
  itemNamed(service.couple, 'Surf').numRemaining = 0
  await checkOut()
  await waitFor(() => expect(alert).toHaveBeenCalledWith('"Surf Lesson" has already been gifted.'))
  await dialog().findByText('This item has already been gifted!')
  expect(total()).toBe('$100')
  expect(leave).not.toHaveBeenCalled()
  await checkOut()
  await waitFor(() => expect(leave).toHaveBeenCalled())
  expect(held()).toEqual([['Flights to Lisbon', 100, 1]])
})

it('shows the error line for a checkout without an answer', async () => {
  await showShop({ cart: [['Surf', 55, 1]], answer: failing('/cart/verify', 504) })
  await openCart()
  await checkOut()
  await dialog().findByText(SORRY)
})

it('allows no checkout of an own amount below the least', async () => {
  await showShop({ cart: [['Any Amount', 5, 1]] })
  await openCart()
  expect(checkout().disabled).toBe(true)
})

it('lists items that others have given meanwhile, which are not charged and can be dismissed', async () => {
  const gone = {
    itemid: 1,
    itemname: 'Kayak',
    name: 'Kayak',
    description: '',
    amount: 1.1,
    quantity: 3,
    image: '',
  }
  await showShop({ session: { open_cart: true, unavailable_cart_items: [gone] } })
  await screen.findByText('This item has already been gifted!')
  dialog().getByText('$3.3')
  expect([total(), checkout().disabled]).toEqual(['$0', true])
  await press('Remove Kayak')
  dialog().getByText('Your cart is empty!')
})

it.each<[string, () => void]>([
  [
    "Back restores the page from the browser's cache",
    () => dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true })),
  ],
  ['the guest returns from another tab', () => document.dispatchEvent(new Event('visibilitychange'))],
])('reloads the cart when %s', async (_, comeBack) => {
  const { service } = await showShop({ cart: [['Surf', 55, 1]] })
  service.couple.websiteExtras.carts = {}
  comeBack()
  await screen.findByRole('button', { name: 'Cart' })
})

it('adds suggested amounts on top of the own one, as far as the limit allows', async () => {
  const { held } = await showShop({
    session: { show_upsell_items_in_cart: true, maximum_amount: 120 },
    cart: [['Any Amount', 30, 1]],
    change: ({ registry }) => (registry.items = registry.items.filter(({ name }) => /Any|Surf/.test(name))),
  })
  await openCart()
  const buttons = () => within(dialog().getByRole('region')).getAllByRole<HTMLButtonElement>('button')
  const states = () =>
    buttons().map(({ textContent, disabled }) => textContent.trim() + (disabled ? ' off' : ''))
  expect(states()).toEqual(['Add', 'Add', 'Add', 'Add off'])

  await fireEvent.click(buttons()[2]!)
  expect(states()).toEqual(['Add', 'Add off', 'Add off', 'Add off'])
  await fireEvent.click(buttons()[0]!)
  await waitFor(() => expect(states()).toEqual(['Added off', 'Add off', 'Added off', 'Add off']))
  expect(held()).toEqual([['Gift Any Amount', 105, 1], ['Surf Lesson', 55, 1]]) // prettier-ignore

  await press('Remove Gift Any Amount')
  await waitFor(() => expect(states()).toEqual(['Added off', 'Add', 'Add', 'Add']))
})
