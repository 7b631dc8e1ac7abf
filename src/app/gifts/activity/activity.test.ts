/*
 * Tests the two bank reports in the running registry app against the local service. The open
 * helper signs a couple in, opens a path and waits for the table; its asked function then counts
 * the report requests, which shows whether rows were loaded or kept. An answer function passed to
 * signIn can replace single replies, and undefined leaves the request to the service. Row ids,
 * read from the titles of the cells, tell one window from another.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/vue'
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { button, text } from '@tests/support/areas/payoutScreen'
import { untilQuiet } from '@tests/support/localService'
import { openRegistryApp } from '@tests/support/registryApp'
import { signIn } from '@tests/support/signIn'

/**
 * Rows may be compared only after this, since a click returns before its request is answered.
 */
const settled = () => waitFor(() => expect(screen.queryByRole('status', { name: 'Loading' })).toBeNull())
const shownIds = () => [...document.querySelectorAll<HTMLElement>('td[title]')].map(({ title }) => title)
/**
 * Reads the ARIA attribute, not the disabled property; a missing attribute counts as on.
 */
const isOff = async (name: string) => (await button(name)).getAttribute('aria-disabled') === 'true'
const gone = () => new Response(null, { status: 404 })

async function press(name: string) {
  await fireEvent.click(await button(name))
  await settled()
}

async function open(path: string, ...couple: Parameters<typeof signIn>) {
  const { requests } = signIn(...couple)
  const { router } = await openRegistryApp(path)
  await screen.findByRole('table')
  await settled()
  return { router, asked: () => requests.filter(({ path }) => /by-date|reporting/.test(path)).length }
}

describe('the older service’s activity', () => {
  const PATH = '/gifts/bank-activity'
  const account = () => screen.getByLabelText<HTMLSelectElement>('Account')

  async function choose(ending: string) {
    await fireEvent.update(screen.getByRole('option', { name: `Account ending in ${ending}` }))
    await settled()
  }

  it('turns one page for a double tap, and comes back without asking', async () => {
    const { asked } = await open(PATH, undefined, 'years')
    const newest = shownIds()
    expect(await isOff('Newer')).toBe(true)
    const older = await button('Older')
    // Both clicks come before the test waits for the older window. The two requests counted below
    // are the first window and one older window; going back with Newer adds none.
    await fireEvent.click(older)
    await fireEvent.click(older)
    await settled()
    expect(shownIds()).not.toContain(newest[0])
    await press('Newer')
    expect([shownIds(), asked()]).toEqual([newest, 2])
  })

  it('loads the newest window again in the morning, but leaves an older one as it is', async () => {
    // Only Date is faked, so waitFor and other timers keep running in real time while the clock
    // jumps eight hours.
    vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] })
    onTestFinished(() => void vi.useRealTimers())
    let isOffline = false
    const { asked } = await open(PATH, () => (isOffline ? Response.error() : undefined), 'years')
    const sleep = () => {
      vi.setSystemTime(Date.now() + 8 * 3_600_000)
      document.dispatchEvent(new Event('visibilitychange'))
    }
    isOffline = true
    sleep()
    await untilQuiet()
    // The number of requests so far is left open. What counts is that coming online adds exactly
    // one.
    const failed = asked()
    isOffline = false
    window.dispatchEvent(new Event('online'))
    await waitFor(() => expect(asked()).toBe(failed + 1))
    expect(screen.queryByRole('status', { name: 'Loading' })).toBeNull()
    await press('Older')
    const rows = shownIds()
    sleep()
    await untilQuiet()
    // One request more than after coming online: it is the one for Older, and the second sleep
    // added none.
    expect([asked(), shownIds()]).toEqual([failed + 2, rows])
  })

  it('keeps the rows when an older window is empty, and finds back to an empty first one', async () => {
    const empty = (start_date: number) => ({ transactions: [], start_date, end_date: Date.now() })
    const accounts = [{ id: 71, account_id: '7890', created_at_timestamp: 0 }]
    // Each request for a window uses up one entry: the first is empty, the second gets the
    // service's own rows, the third is empty again. After that, shift gives undefined and the
    // service answers.
    const windows = [empty(Date.now() - 1000), undefined, empty(5)]
    const answer = ({ url }: Request) => {
      const bank_activity = url.includes('by-date') && windows.shift()
      return bank_activity ? Response.json({ data: { bank_activity, accounts } }) : undefined
    }
    await open(PATH, answer, 'years')
    await press('Older')
    const rows = shownIds()
    await press('Older')
    await text('No more transactions found')
    expect(shownIds()).toEqual(rows)
    await press('OK')
    await press('Newer')
    await text('No transactions in this period.')
  })

  it('starts another account at its newest window, and names the account whose rows it shows', async () => {
    let isDown = true
    // While isDown, the request ending in id=70 gets a 404, so the change to 4321 fails. After
    // Reload the selection is back on 7890 with its newest window, not the older one that was
    // open.
    await open(PATH, ({ url }) => (isDown && url.endsWith('id=70') ? gone() : undefined), 'years')
    const newest = shownIds()
    await press('Older')
    await choose('4321')
    await press('Reload')
    expect([account().selectedOptions[0]?.text, shownIds()]).toEqual([
      expect.stringContaining('7890'),
      newest,
    ])

    isDown = false
    await press('Older')
    await choose('4321')
    expect(shownIds()).not.toContain(newest[0])
    expect(await isOff('Newer')).toBe(true)
  })

  it('leads to the support team for a refund', async () => {
    await open(PATH, undefined, 'years')
    await fireEvent.click(screen.getAllByRole('button', { name: 'Refund' })[0]!)
    const dialog = within(await screen.findByRole('dialog'))
    expect(dialog.getByRole('link', { name: 'Contact Us' }).getAttribute('href')).toContain('/contact')
  })
})

describe('the deposit report', () => {
  const PATH = '/gifts/stripe-bank-activity'
  const earlier = () => screen.queryByRole('link', { name: 'Activity Prior to 3/31/2020' })

  it('stays on its page when the next one cannot be loaded, and starts every visit with the newest one', async () => {
    let isDown = true
    // The first page has no next parameter and loads; only turning the page fails.
    const answer = ({ url }: Request) => (isDown && url.includes('next=') ? gone() : undefined)
    const { router } = await open(PATH, answer, 'years')
    const newest = shownIds()
    await press('Older')
    expect(shownIds()).toEqual(newest)
    isDown = false
    await press('Reload')
    await press('Older')
    expect(await isOff('Newer')).toBe(false)

    // Leaves through the link to the older report, so that the push below is a new visit. It
    // starts with the newest page although Older had been pressed.
    await fireEvent.click(earlier()!)
    await text('Account ending in 7890')
    await router.push(PATH)
    await text('From/To')
    await settled()
    expect([shownIds(), await isOff('Newer')]).toEqual([newest, true])
  })

  it('counts in the couple’s currency, and offers no earlier activity where there is none', async () => {
    await open(PATH, undefined, 'pounds')
    expect(screen.getByRole('row', { name: /Grace Kim/ }).textContent).toContain('£120.00')
    expect(earlier()).toBeNull()
  })
})
