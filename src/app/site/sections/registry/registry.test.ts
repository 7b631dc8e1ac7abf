/*
 * Tests the registry section: the cards, the cart, the links to other stores and the couple's edit
 * dialog. showShop renders the page on top of a service whose couple can be changed beforehand,
 * and held returns the cart as rows of name, amount and quantity. Tests that need a failure, a
 * delay or a refusal replace an answer of the service or change its data after the page has
 * loaded. Price ranges and the order of the stores are checked directly at the end.
 */
import { fireEvent, screen, waitFor } from '@testing-library/vue'
import { expect, it, onTestFinished, vi } from 'vitest'
import type { Couple } from '@service/records/couple'
import { guestToken } from '@service/session'
import { card, dialog, itemNamed, press, showShop } from '@tests/support/areas/shop'
import { section, showWebsite } from '@tests/support/areas/website'
import type { RegistryItem } from '@/shell/records/items'
import type { RegistryLink } from '@/shell/records/website'
import { priceRange } from './itemRules'
import { storeTiles } from './storeTiles'

const registry = () => section('REGISTRY_ITEMS')
const headings = (level: number) =>
  registry()
    .queryAllByRole('heading', { level })
    .map(({ textContent }) => textContent.trim())
const quantityOf = (name: string) => card(name).getByRole('status').textContent

/**
 * Waits for the cart to open after an item was added, then closes it so that the cards can be used
 * again.
 */
async function backToShopping() {
  await screen.findByText('Cart Total:')
  await press('Keep Shopping')
}

it('lists the cards by their sections, and nothing that has no card', async () => {
  await showShop({
    change(couple) {
      // No section has the id 99, so these two must move to the front, among the items without a
      // section.
      for (const name of ['Casserole', 'Linen']) itemNamed(couple, name).item_section_id = 99
      itemNamed(couple, 'Cedar').product!.product_type = 'TARGET_EXPERIENCE'
      // Without a product there is no product type to exclude, so this item keeps its card.
      itemNamed(couple, 'Harbour Air').product = null
    },
  })
  await registry().findByText('Visit Our Other Registries')
  // Section titles and the names of cards outside a section share level 3; cards inside a section
  // have level 4.
  expect(headings(3).slice(-3)).toEqual(['Adventures', 'At the table', 'Visit Our Other Registries'])
  expect(headings(3).slice(0, -3).join()).toMatch(/^Flights.*Casserole,Linen Bedding,Harbour Air$/)
  expect(headings(4)[0]).toMatch(/^Sunset/)
  card('Cooking').getByText('Fulfilled!')
  expect(card('Cooking').queryByRole('button')).toBeNull()
})

it('adds, keeps what another card has set, and removes', async () => {
  const { held, sent } = await showShop({ change: (couple) => (itemNamed(couple, 'Surf').numRemaining = 2) })
  // From 1, two steps would lead to 3, but just 2 are left, so Surf stops at 2. Flights goes to 2
  // and is not added to the cart.
  for (const name of ['Surf', 'Surf', 'Flights']) await press('One more', card(name))
  await press(/^Add to Cart/, card('Surf'))
  // Pressed again while the first request is still under way; a single update may be sent.
  await press(/^Add to Cart/, card('Surf'))
  await backToShopping()
  expect(sent('/cart/update')).toHaveLength(1)
  expect(held()).toEqual([['Surf Lesson', 55, 2]])
  // The response to adding Surf must not reset the quantity chosen on another card.
  expect(quantityOf('Flights')).toBe('2')
  card('Surf').getByText('Added to cart!')

  // One press more than needed on both cards, because the quantity must not fall below 1.
  for (const name of ['Surf', 'Surf', 'Flights', 'Flights']) await press('One less', card(name))
  await press(/^Remove Item/, card('Surf'))
  await card('Surf').findByText('Add to Cart')
  expect([held(), quantityOf('Surf'), quantityOf('Flights')]).toEqual([[], '1', '1'])
})

it('adds an item without a price at the amount that its card shows', async () => {
  const { held } = await showShop({ change: (couple) => (itemNamed(couple, 'Surf').price = null) })
  card('Surf').getByText('50')
  await press(/^Add to Cart/, card('Surf'))
  await backToShopping()
  // The item has no price, so the amount of 50 shown on the card is what the cart has to receive.
  expect(held()).toEqual([['Surf Lesson', 50, 1]])
})

it('says why a gift was refused, and shows that it is gone', async () => {
  const { service, alert } = await showShop()
  // Changed after the page has loaded, so the card still offers the gift and the refusal comes
  // from the service.
  itemNamed(service.couple, 'Surf').numRemaining = 0
  await press(/^Add to Cart/, card('Surf'))
  await card('Surf').findByText('Fulfilled!')
  expect(alert).toHaveBeenCalledExactlyOnceWith('"Surf Lesson" has already been gifted.')
  expect(screen.queryByRole('dialog')).toBeNull()
})

it('a late response does not affect the dialog that the guest has opened meanwhile', async () => {
  // The executor runs at once, so letThrough is the real resolve function before anything can call
  // it.
  let letThrough = () => {}
  const late = new Promise<void>((resolve) => (letThrough = resolve))
  const { held, service } = await showShop({
    // Holds back POST requests until letThrough is called. The callback uses service, which is
    // assigned when showShop has returned, so no POST may be sent before that.
    answer: (request) => (request.method === 'POST' ? late.then(() => service.fetch(request)) : undefined),
  })
  await press(/^Add to Cart/, card('Surf'))
  await press(/^Add to Cart/, card('Cedar'))
  await screen.findByRole('button', { name: '$25', pressed: true })
  letThrough()
  await screen.findByText('Added to cart!')
  // Gives whatever follows the late response time to run. If it closed or reset the open dialog,
  // the next press would fail.
  await new Promise((resolve) => setTimeout(resolve))
  await press('$200')
  await press('Add to Cart')
  await backToShopping()
  expect(held()).toEqual([['Surf Lesson', 55, 1], ['Cedar & Clay', 200, 1]]) // prettier-ignore
})

it('opens the server’s page for a gift card if the couple has no balance', async () => {
  const token = document.head.appendChild(document.createElement('meta'))
  // The tag is in the document head, outside the rendered page, and would otherwise remain for
  // later tests.
  onTestFinished(() => token.remove())
  const { service } = await showShop({
    session: { user: { id: 4711 } },
    // The token depends on the couple, which exists once the service is set up, so the tag is
    // filled in here.
    change: (couple) => Object.assign(token, { name: 'csrf-token', content: guestToken(couple) }),
  })
  const form = card('Cedar').getByRole<HTMLButtonElement>('button', { name: /^Buy Now/ }).form!
  expect(form.getAttribute('action')).toBe('/cart/add')
  // Encodes the form's fields as a browser would when submitting, so that the test can post them
  // itself and read the page that comes back.
  const body = String(new URLSearchParams([...new FormData(form)] as string[][]))
  const headers = { 'Content-Type': 'application/x-www-form-urlencoded' }
  const reply = await service.fetch(
    new Request('http://localhost/cart/add', { method: 'POST', headers, body }),
  )
  expect(await reply.text()).toContain('Guests buy the Cedar')
})

it('opens only links that lead to a web page', async () => {
  // The mock keeps the test from opening a window and records the address and the options.
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  await showShop({
    change(couple) {
      itemNamed(couple, 'Surf').link = 'surf.example/lesson'
      itemNamed(couple, 'Flights').link = 'javascript:alert("http")'
      couple.websiteExtras.registrylinks = [{ id: 1, brand: null, name: 'Broken', link: 'http://' }]
    },
  })
  await registry().findByText('Broken')
  await fireEvent.click(registry().getByRole('link'))
  expect(open).toHaveBeenCalledExactlyOnceWith('http://surf.example/lesson', '_blank', 'noopener')
})

it('shows guests of a list that is switched off the other stores alone', async () => {
  const switchOff = ({ registry }: Couple) => (registry.type = 1)
  await showShop({ change: switchOff })
  await registry().findByText('Visit Our Other Registries')
  // Cards inside sections have headings of level 4, so an empty list means that none of them is
  // shown.
  expect(headings(4)).toEqual([])
})

it('offers to reload the items after an error', async () => {
  let isDown = true
  await showWebsite({
    as: 'guest',
    answer: ({ url }) => (isDown && url.endsWith('/items') ? new Response('', { status: 500 }) : undefined),
  })
  const reload = await registry().findByRole('button', { name: 'Reload' })
  isDown = false
  await fireEvent.click(reload)
  await screen.findByText('Surf Lesson')
})

it('invites the couple to fill an empty registry', async () => {
  // splice(1) keeps the first item, and the registry must still count as empty.
  await showShop({ as: 'couple', couple: 'new', change: ({ registry }) => registry.items.splice(1) })
  await registry().findByText(/raise 65% more/)
  expect(document.querySelector('#module_registry_items.opaque_overlay')).not.toBeNull()
  await press('Close', registry())
  expect(screen.queryByText(/raise 65% more/)).toBeNull()
})

it('lets the couple edit title and copy, and buy nothing', async () => {
  const { sent } = await showShop({ as: 'couple' })
  expect(card('Surf').getByRole('button', { name: /^Add to Cart/ })).toHaveProperty('disabled', true)
  await press('Edit', registry())
  await fireEvent.update(dialog().getByLabelText('Title'), '')
  await fireEvent.blur(dialog().getByLabelText('Title'))
  dialog().getByText('Please enter title')
  await fireEvent.update(dialog().getByLabelText('Title'), 'Wishes')
  // One character more than the copy may have.
  await fireEvent.update(dialog().getByLabelText('Copy'), 'a'.repeat(101))
  expect(dialog().getByRole('button', { name: 'Save' })).toHaveProperty('disabled', true)
  await fireEvent.update(dialog().getByLabelText('Copy'), 'Thanks')
  await press('Save')
  await screen.findByText('Registry Item changes saved')
  await waitFor(() => expect(headings(2)).toEqual(['Wishes']))
  expect(sent('/site-modules/')).toEqual([
    { draft_module_data: { name: 'Registry Items', title: 'Wishes', description: 'Thanks' } },
  ])
})

// The rows cover a range that is cut at both ends, fixed amounts of which 5 and 2500 are dropped,
// limits that arrive as strings and become numbers, and missing limits that become 10 and 2000.
it.each([
  [{ product: { price_type: 'RANGE', range: [{ start: 5, end: 5000 }] } }, [10, 2000]],
  [{ product: { price_type: 'FIXED', fixed: [5, 25, 100, 2500].map((value) => ({ value })) } }, [25, 100]],
  [{ product: { price_type: 'MIN_MAX' }, min_price: '20', max_price: '300' }, [20, 300]],
  [{ product: null, min_price: null, max_price: null }, [10, 2000]],
])('shows the range of %j as %j', (item, range) => {
  expect(priceRange(item as RegistryItem)).toEqual(range)
})

it('orders the stores: known ones by rank, then those without a brand, then unknown ones', () => {
  // The index serves as the id. 'constructor' is there because plain objects inherit a property of
  // that name, so a careless lookup would take it for a known brand.
  const brands = ['etsy', 'target', null, 'constructor', 'jcpenny', null, 'macys']
  const links = brands.map((brand, id): RegistryLink => ({ id, brand, name: '', link: 'https://a.example' }))
  const tiles = storeTiles(links)
  expect(tiles.map(({ id }) => id)).toEqual([6, 1, 4, 2, 5, 0, 3])
  // Tiles without a logo contribute nothing, so just the three known brands remain. The brand is
  // spelled jcpenny, its file jcpenney.png.
  expect(tiles.flatMap(({ logo }) => logo?.split('/').pop() ?? [])).toEqual([
    'macys.png',
    'target.png',
    'jcpenney.png',
  ])
})
