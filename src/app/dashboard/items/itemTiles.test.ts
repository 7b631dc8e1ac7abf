/*
 * Mounts the dashboard's gift tiles against a local service and checks both the screen and what
 * that service has stored. The helper show sets the window width, mounts a tile and returns ways
 * to count the POST requests and the gifts the couple owns. Gifts are then added, removed or
 * changed by the partner, and the tests make sure that repeated taps or failed requests leave no
 * duplicates and no false state. The registry tests cover swipes, presses and a narrower window.
 */
import userEvent from '@testing-library/user-event'
import { fireEvent, screen, waitFor, within } from '@testing-library/vue'
import { afterAll, afterEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import type { Component } from 'vue'
import { untilQuiet } from '@tests/support/localService'
import { resizeTo } from '@tests/support/registryApp'
import { showTile } from '@tests/support/tile'
import { followWindowWidth } from '../../common/appContext'
import { useItemsStore } from '../../store/items'
import ItemsGiftList from './ItemsGiftList.vue'
import PopularGifts from './suggestions/PopularGifts.vue'
import RegisterForMoreGiftsContainer from './suggestions/RegisterForMoreGiftsContainer.vue'
import RegistryItemsList from './RegistryItemsList.vue'

// followWindowWidth is called at once, while the tests are being set up; what it returns is run
// after the last test.
afterAll(followWindowWidth())
afterEach(() => resizeTo(1280))

interface Setting extends NonNullable<Parameters<typeof showTile>[1]> {
  width?: number
}

async function show(tile: Component, { width = 1280, ...setting }: Setting = {}) {
  // Set before mounting, so the first render already has the right width.
  resizeTo(width)
  const { service, requests, connection } = await showTile(tile, setting)
  const changes = () =>
    requests.filter(({ method }) => method === 'POST').map(({ path }) => path.split('/').pop())
  // Counts in the service's own data, so it shows what was really stored, not what the tile
  // claims.
  const owned = (name: string) => service.couple.registry.items.filter((item) => item.name === name).length
  return { service, changes, owned, connection }
}

/**
 * Looks the card up anew on every call, because a change may replace its element.
 */
const card = (name: string) => screen.getByRole('heading', { name }).closest('article')!
const buttonOf = (name: string) => within(card(name)).getByRole('button')
const isFree = (name: string) =>
  waitFor(() => expect(buttonOf(name).getAttribute('aria-disabled')).not.toBe('true'))

describe('popular gifts', () => {
  it('are added once for several taps, keep their places, and can be removed again', async () => {
    const { changes, owned } = await show(PopularGifts, { couple: 'classic' })
    const places = screen.getAllByRole('heading', { level: 3 }).map(({ textContent }) => textContent)
    for (let tap = 0; tap < 5; tap++) await userEvent.click(buttonOf('Wine Tasting'))
    await waitFor(() => expect(buttonOf('Wine Tasting').textContent).toContain('Added'))
    // Taps right after 'Added' appears must not remove the gift; only one request may have been
    // sent by then.
    for (let tap = 0; tap < 5; tap++) await userEvent.click(buttonOf('Wine Tasting'))
    expect(changes()).toEqual(['store-by-sample-item-id'])
    expect(owned('Wine Tasting')).toBe(1)

    await isFree('Wine Tasting')
    // popularCards would put an added gift first, so equal places prove that the tile keeps its
    // order while it is open.
    expect(screen.getAllByRole('heading', { level: 3 }).map(({ textContent }) => textContent)).toEqual(places)
    await userEvent.click(buttonOf('Wine Tasting'))
    await waitFor(() => expect(owned('Wine Tasting')).toBe(0))
    await waitFor(() => expect(buttonOf('Wine Tasting').textContent).not.toContain('Added'))
  })

  it('that the partner has just added are not added again', async () => {
    const { service, changes, owned } = await show(PopularGifts, { couple: 'classic' })
    const { items } = service.couple.registry
    // Put into the service behind the tile's back: the screen still offers the gift, and the tap
    // must find out that it is there.
    items.push({ ...items[0]!, id: 900, name: 'Wine Tasting', product: null })
    await userEvent.click(buttonOf('Wine Tasting'))
    await waitFor(() => expect(buttonOf('Wine Tasting').textContent).toContain('Added'))
    expect([changes(), owned('Wine Tasting')]).toEqual([[], 1])
  })

  it('are removed although the response got lost and the partner has added another gift', async () => {
    const { service, owned, connection } = await show(PopularGifts, {
      couple: 'classic',
      change: ({ registry: { items } }) =>
        items.push({ ...items[0]!, id: 900, name: 'Wine Tasting', product: null }),
    })
    const { items } = service.couple.registry
    items.push({ ...items[0]!, id: 901, name: 'Fondue' })
    // Set only now, so that the tile has loaded normally and just the change is affected.
    connection.losesChanges = true
    await userEvent.click(buttonOf('Wine Tasting'))
    await waitFor(() => expect(buttonOf('Wine Tasting').textContent).not.toContain('Added'))
    // The gift is gone from the service, so the lost response must not bring up an error dialog.
    expect([owned('Wine Tasting'), screen.queryByRole('dialog')]).toEqual([0, null])
  })

  it('show an error, and the button can be pressed again, also after another gift was added', async () => {
    let isDown = true
    const { owned } = await show(PopularGifts, {
      couple: 'classic',
      width: 390,
      // Only POST requests fail; for the others undefined leaves the answer to the service.
      answer: ({ method }) => (isDown && method === 'POST' ? new Response(null, { status: 502 }) : undefined),
    })
    await userEvent.click(buttonOf('Wine Tasting'))
    const dialog = await screen.findByRole('dialog', { name: 'Failed to add item' })
    expect(dialog.textContent).toContain('Please try again')
    await userEvent.click(within(dialog).getByRole('button', { name: 'OK' }))
    expect(buttonOf('Wine Tasting').textContent).not.toContain('Added')

    isDown = false
    // Another gift goes first, to show that the earlier failure has not blocked the button of
    // 'Wine Tasting'.
    await userEvent.click(buttonOf('Kayak Tour'))
    await waitFor(() => expect(owned('Kayak Tour')).toBe(1))
    await isFree('Kayak Tour')
    await isFree('Wine Tasting')
    await userEvent.click(buttonOf('Wine Tasting'))
    await waitFor(() => expect(owned('Wine Tasting')).toBe(1))
  })
})

describe('more gifts', () => {
  it.each([390, 1280])(
    'take an added brand away at %i points, and no tap reaches the next one',
    async (width) => {
      const { changes, owned } = await show(RegisterForMoreGiftsContainer, { width })
      // Faked only after the tile has loaded. Date is included so that code comparing times sees
      // the same clock as the timers.
      vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
      onTestFinished(() => void vi.useRealTimers())
      // Repeated taps hit the same position of the screen, whatever card is there.
      for (let tap = 0; tap < 12; tap++) {
        await fireEvent.click(screen.getAllByRole('article')[0]!.querySelector('button')!)
        await untilQuiet()
        await vi.advanceTimersByTimeAsync(100)
      }
      // Twelve taps 100 ms apart end in a single request: the added card still holds its position
      // after those 1,200 ms, and is gone 700 ms later.
      expect(changes()).toEqual(['store-by-sku-group'])
      expect(card('Fern Hotels').textContent).toContain('Added!')
      await vi.advanceTimersByTimeAsync(700)
      await waitFor(() => expect(screen.queryByRole('heading', { name: 'Fern Hotels' })).toBeNull())
      expect(owned('Fern Hotels')).toBe(1)
      expect(changes()).toHaveLength(1)
    },
  )

  it.each([
    [390, 2],
    [1280, 5],
  ])('invite to create own items when nothing is left to suggest, at %i points', async (width, places) => {
    const nothing: Record<string, unknown> = {
      '/api/register-for-more-gifts': [],
      '/users/resources/sample_items': { data: { sample_items: [] } },
    }
    await show(RegisterForMoreGiftsContainer, {
      width,
      answer: ({ url }) => {
        const reply = nothing[new URL(url).pathname]
        return reply ? Response.json(reply) : undefined
      },
    })
    // Links outside the accessibility tree count too, so hidden cards are included.
    expect(screen.getAllByRole('link', { hidden: true, name: /own item/ })).toHaveLength(places)
  })

  it('keep the loaded data if the brands cannot be loaded, and reload everything', async () => {
    let isDown = true
    await show(RegisterForMoreGiftsContainer, {
      // A successful response with a body of the wrong shape, which must count as a failure as
      // well.
      answer: ({ url }) =>
        isDown && url.endsWith('/api/register-for-more-gifts') ? Response.json({ brands: 1 }) : undefined,
    })
    expect(screen.getByRole('alert').textContent).toContain('There was an error loading!')
    isDown = false
    await userEvent.click(screen.getByRole('button', { name: 'Reload' }))
    await screen.findByRole('heading', { name: 'Fern Hotels' })
    expect(screen.queryByRole('alert')).toBeNull()
  })
})

describe('the registry', () => {
  it('moves on a phone by one card a swipe of more than 50 points', async () => {
    await show(RegistryItemsList, { width: 390 })
    const stack = card('Sunset Sail for Two').closest('.stack')!
    const touch = async (...places: number[]) => {
      await fireEvent.touchStart(stack, { touches: [{ clientX: 200 }] })
      for (const clientX of places) await fireEvent.touchMove(stack, { touches: [{ clientX }] })
      await fireEvent.touchEnd(stack)
    }
    // From 200 to 150 is exactly 50 points, which is not enough.
    await touch(180, 150)
    expect(screen.getByText(/^1 \/ 15/)).toBeTruthy()
    // 51 points turn the card at the first move; moving on to 90 and 20 in the same touch must not
    // turn more.
    await touch(149, 90, 20)
    expect(screen.getByText('2 / 15')).toBeTruthy()
    // 60 points to the right go back, and at the first card a second such swipe changes nothing.
    await touch(260)
    await touch(260)
    expect(screen.getByText(/^1 \/ 15/)).toBeTruthy()
  })

  it('a press on the second card only brings it to the front, and the counter shows the number of the first card', async () => {
    await show(RegistryItemsList, { width: 390 })
    const inFront = () => screen.getByRole('article').textContent
    // The card behind is inert, so the click goes to its parent.
    const tapBehind = () => fireEvent.click(document.querySelector('[inert]')!.parentElement!)
    await tapBehind()
    const second = inFront()
    await tapBehind()
    expect(screen.getByText('3 / 15')).toBeTruthy()
    await userEvent.click(screen.getByRole('button', { name: 'Previous' }))
    expect(screen.getByText('2 / 15')).toBeTruthy()
    expect(inFront()).toBe(second)
  })

  it('is shown page by page, and never past its end when it gets shorter or the window narrower', async () => {
    await show(RegistryItemsList)
    const next = () => screen.getByRole('button', { name: 'Next' })
    for (let page = 0; page < 4; page++) await userEvent.click(next())
    expect(card('Gift Any Amount')).toBeTruthy()
    expect(next().getAttribute('aria-disabled')).toBe('true')

    const items = useItemsStore()
    // Shortens the list while its last page is open, which must not leave an empty page.
    items.items = items.items.slice(0, 2)
    await screen.findByText('Create your', { exact: false })
    expect(card('Gift Any Amount')).toBeTruthy()

    resizeTo(390)
    // Two gifts and one card for adding another make three.
    expect(await screen.findByText(/^1 \/ 3/)).toBeTruthy()
    await userEvent.click(next())
    expect(screen.getByText('2 / 3')).toBeTruthy()
  })

  it.each([
    [RegistryItemsList, 'xtype'],
    [ItemsGiftList, 'type'],
  ] as const)('says that its list is off', async (tile, flag) => {
    // Each list has its own flag, and 1 switches it off.
    await show(tile, { change: ({ registry }) => void (registry[flag] = 1) })
    expect(screen.getByText('OFF')).toBeTruthy()
    expect(screen.getByRole('link', { name: 'Turn List ON' })).toBeTruthy()
  })
})
