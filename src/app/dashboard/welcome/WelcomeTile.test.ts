/*
 * Checks the greeting and the countdown of the welcome tile. The stores are filled directly, and
 * the clock is set to a fixed day wherever the countdown matters.
 */
import { render, screen } from '@testing-library/vue'
import { afterEach, expect, it, vi } from 'vitest'
import type { Registrant } from '@/shell/records/contact'
import { useRegistrantsStore } from '../../store/registrants'
import { useSiteStore } from '../../store/site'
import { useUserStore } from '../../store/user'
import WelcomeTile from './WelcomeTile.vue'

const setUp = '2026-05-01 10:00:00'

afterEach(() => void vi.useRealTimers())

// A login exactly 24 hours after the set-up still counts as new, and one millisecond later the
// couple is "back". The last row shows that names are displayed as text, not as HTML, and that an
// empty name brings no "&".
it.each([
  ['Welcome !', [], null, null],
  ['Welcome Ana !', ['Ana'], setUp, null],
  ['Welcome Ana & Ben !', ['Ana', 'Ben'], setUp, '2026-05-02 10:00:00'],
  ['Welcome back Ana & Ben !', ['Ana', 'Ben'], setUp, '2026-05-02T10:00:00.001Z'],
  ['Welcome back <b>Ana</b> !', ['<b>Ana</b>', ''], setUp, '2026-06-01 10:00:00'],
])('greets with "%s"', (greeting, names, setup_completed_at, login) => {
  useRegistrantsStore().$patch({ _ts: 1, registrants: names.map((fname) => ({ fname }) as Registrant) })
  useUserStore().$patch({ setup_completed_at, login })
  render(WelcomeTile)
  expect(screen.getByRole('heading').textContent?.replace(/\s+/g, ' ').trim()).toBe(greeting)
})

it.each([
  ['2027-06-12', 'Saturday, June 12', '168 days to go'],
  ['2026-12-27', 'Sunday, December 27', '1 day to go'],
  ['2026-12-26', 'Saturday, December 26', 'Today is the day!'],
  ['2026-12-25', null, null],
])('counts the days to %s', (event_date, day, countdown) => {
  // Without fake timers this replaces just the date. Half an hour before midnight, the 27th is
  // still "1 day to go": calendar days count, not hours. A day in the past shows no lines.
  vi.setSystemTime(new Date(2026, 11, 26, 23, 30))
  useRegistrantsStore().$patch({ _ts: 1 })
  useSiteStore().$patch({ event_date })
  const { container } = render(WelcomeTile)
  const lines = [...container.querySelectorAll('p')].map((line) => line.textContent?.trim()).filter(Boolean)
  expect(lines).toEqual([day, countdown].filter(Boolean))
})

it('counts on when the app is taken up again on another day', async () => {
  vi.setSystemTime(new Date(2026, 11, 26, 23, 30))
  useRegistrantsStore().$patch({ _ts: 1 })
  useSiteStore().$patch({ event_date: '2026-12-27' })
  render(WelcomeTile)
  screen.getByText('1 day to go')
  const takeUpOn = (day: number) => {
    vi.setSystemTime(new Date(2026, 11, day, 7, 0))
    // No timer has to fire: becoming visible is enough to make the tile read the date again.
    document.dispatchEvent(new Event('visibilitychange'))
  }
  takeUpOn(27)
  await screen.findByText('Today is the day!')
  takeUpOn(28)
  await vi.waitFor(() => expect(screen.queryByText('Today is the day!')).toBeNull())
})
