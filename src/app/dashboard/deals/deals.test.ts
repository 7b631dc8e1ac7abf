/*
 * Drives the travel deals page and the partner offers through the rendered screen, as a person
 * would, and checks texts, roles and requests. Each test mounts its component with showTile; the
 * paging test also shortens the store's list directly to imitate deals that disappear. Steps
 * inside a test build on each other: filters picked earlier stay active, so the later, smaller
 * results depend on them.
 */
import userEvent from '@testing-library/user-event'
import { screen, within } from '@testing-library/vue'
import { describe, expect, it, vi } from 'vitest'
import { showTile } from '@tests/support/tile'
import { useTravelDealsStore } from '../../store/travel_deals'
import TravelDealsPage from '../TravelDealsPage.vue'
import DashDeals from './DashDeals.vue'

describe('travel deals', () => {
  const titles = () =>
    screen.queryAllByRole('article').map((card) => within(card).getByRole('heading').textContent)
  const pick = (field: string, option: string) =>
    userEvent.selectOptions(screen.getByLabelText(field), option)

  it('are turned page by page, from the first one after every change of the filters', async () => {
    Element.prototype.scrollIntoView = vi.fn<() => void>()
    await showTile(TravelDealsPage)
    expect(titles()).toHaveLength(12)
    expect(screen.getByText('1-12 of 28 Deals')).toBeTruthy()
    const [back, on] = [
      screen.getByRole('button', { name: 'Previous page' }),
      screen.getByRole('button', { name: 'Next page' }),
    ]
    expect(back?.getAttribute('aria-disabled')).toBe('true')
    // 28 deals at 12 a page make three pages, so two presses reach the last one and the third must
    // change nothing.
    await userEvent.click(on)
    await userEvent.click(on)
    await userEvent.click(on)
    expect(screen.getByText('25-28 of 28 Deals')).toBeTruthy()
    // The last ones expire.
    useTravelDealsStore().travelDeals.splice(24)
    // With 24 deals left there is no third page, and the view must return to the first, not stop
    // at the second.
    await screen.findByText('1-12 of 24 Deals')
    await userEvent.click(on)
    expect(screen.getByText('13-24 of 24 Deals')).toBeTruthy()

    await pick('Region', 'Asia')
    expect(screen.getByText('1-8 of 8 Deals')).toBeTruthy()
    expect(screen.getByText('8 results')).toBeTruthy()
    await pick('Type', 'Cruises')
    // Neither the spaces around the word nor its capitals may keep the deal from being found.
    await userEvent.type(screen.getByLabelText('Search'), ' KYOTO ')
    await screen.findByText('1-1 of 1 Deal')
    expect(titles()).toEqual(['Sail Around Kyoto'])

    await pick('Region', 'Hawaii')
    expect(titles()).toEqual([])
    expect(screen.getByText('Please try another term or filter combination.')).toBeTruthy()
    expect(screen.queryByRole('navigation')).toBeNull()
  })

  it('follow what was typed while they could not load', async () => {
    let isDown = true
    await showTile(TravelDealsPage, {
      answer: () => (isDown ? new Response(null, { status: 404 }) : undefined),
    })
    await userEvent.type(screen.getByLabelText('Search'), 'banff')
    isDown = false
    await userEvent.click(screen.getByRole('button', { name: 'Reload' }))
    await screen.findByText('4 results')
    expect(titles().filter((title) => !title.includes('Banff'))).toEqual([])
  })
})

describe('partner offers on the dashboard', () => {
  it('give one code however often one taps, and never show it for another offer', async () => {
    const { sent } = await showTile(DashDeals)
    const [first, second] = screen.getAllByRole('button', { name: 'Claim Code' })
    // These native clicks are not awaited, so all three are made before the first request can be
    // answered.
    first?.click()
    first?.click()
    second?.click()
    const dialog = await screen.findByRole('dialog', { name: 'Dash Deal Code' })
    expect(within(dialog).getByText('WISH-7-4711-1')).toBeTruthy()
    expect(sent('get-code')).toBe(1)

    await userEvent.click(within(dialog).getByRole('button', { name: 'Close' }))
    await userEvent.click(second!)
    // The second offer yields no code, so the first one's must be gone as well as the button to
    // copy it.
    expect((await screen.findByRole('alert')).textContent).toBe('No codes available at this time')
    expect(screen.queryByText('WISH-7-4711-1')).toBeNull()
    expect(screen.queryByRole('button', { name: /Copy Code/ })).toBeNull()
  })
})
