/*
 * Mounts the checklist tile for a simulated couple and checks what it renders and what it sends.
 * The tests pick a kind of couple, alter it in a change callback or answer requests themselves,
 * then read the list through rows(). Rows are addressed by position: index 8 is the payment step,
 * so a step inserted before it breaks several tests. The account cases also compare that row with
 * the ways to pay at the checkout, so that the two cannot drift apart unnoticed.
 */
import { screen } from '@testing-library/vue'
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { untilQuiet } from '@tests/support/localService'
import { showTile } from '@tests/support/tile'
import { setAttribute } from '@service/records/attributes'
import type { Couple } from '@service/records/couple'
import { waysToPay } from '@service/records/money/giving'
import type { CoupleKind } from '@service/records/profile'
import Checklist from './Checklist.vue'

/**
 * Reads the list anew at each call, as "look | text | address", so it has to be called again after
 * a change. textContent joins neighbouring elements without a space, hence "Accepting
 * PaymentsBring on" in the expected rows.
 */
const rows = () =>
  screen.getAllByRole('listitem').map((row) => {
    const link = row.querySelector('a')!
    // The first match in this order wins: a row with both 'warning' and 'checked' would read as
    // 'warning'. A row with none of the three gets '-'.
    const look = ['warning', 'international', 'checked'].find((name) => link.classList.contains(name))
    const text = link.querySelector('.text')!.textContent.replace(/\s+/g, ' ').trim()
    return `${look ?? '-'} | ${text} | ${link.getAttribute('href')}`
  })

describe('the checklist', () => {
  it('shows a new couple with a website its ten steps', async () => {
    await showTile(Checklist, { couple: 'new' })
    expect(rows()).toEqual([
      '- | Set Wedding Date and Location | /site/wedding-date',
      '- | Verified Email Address | /edit/contact',
      '- | Set Honeymoon Destination | /site/honeymoon-destination',
      '- | Choose Your Wishvale URL | /share/url',
      '- | Add Registry Items | classic-pages.html#edit/regitems',
      '- | Add A Photo | /site/cover',
      '- | Customize Registry Design | /site',
      '- | Set Up RSVP | /guest/rsvp-form',
      'warning | Accepting PaymentsBring on the gifts! See options and fees. | /edit/payments',
      '- | Share with Friends and Family | /share/url',
    ])
    // The sample items count for the progress bar, although the couple has not added any itself.
    expect(screen.getByRole('progressbar').getAttribute('aria-valuenow')).toBe('10')
  })

  it('leads a couple with a classic page to the classic screens', async () => {
    await showTile(Checklist, { couple: 'classic' })
    expect(rows()).toEqual([
      'checked | Set Wedding Date and Location | classic-pages.html#edit/dateloc',
      'checked | Verified Email Address | /edit/contact',
      'checked | Set Honeymoon Destination | /edit/regtype',
      'checked | Choose Your Wishvale URL | /share/url',
      'checked | Add Registry Items | classic-pages.html#edit/regitems',
      'checked | Add A Photo | classic-pages.html#edit/photos',
      'checked | Customize Registry Design | classic-pages.html#edit/regdesign',
      'checked | Set Contact Person | classic-pages.html#edit/contactperson',
      'checked | Accepting Payments | /edit/payments',
      'checked | Share with Friends and Family | /share/url',
    ])
  })

  it('speaks of the anniversary, and warns when payments abroad have stopped', async () => {
    const change = (couple: Couple) => {
      couple.website.site.life_event = 'ANNIVERSARY'
      couple.settings.stripe.action_required = true
    }
    await showTile(Checklist, { couple: 'pounds', change })
    expect(rows()[0]).toContain('Set Celebration Date and Location')
    expect(rows()[2]).toContain('Set Anniversary Trip Destination')
    expect(rows()[8]).toBe(
      'international | Payments DisabledURGENT! Your Wishvale is not able to receive gifts. | /edit/payments',
    )
  })

  // The last value says whether the couple can be paid by card. The two cases "in order" change
  // nothing, which shows that the false in the others comes from their change.
  it.each<[CoupleKind, string, { stripe?: object; user?: object; issue?: boolean }, boolean]>([
    ['pounds', 'in order', {}, true],
    ['pounds', 'under review', { stripe: { in_review: true } }, false],
    ['pounds', 'without bank details', { stripe: { external_account: false } }, false],
    ['pounds', 'of a couple under review', { user: { fraud_status: 'REVIEW_REQUIRED' } }, false],
    ['settled', 'in order', {}, true],
    ['settled', 'that may not receive gifts', { issue: true }, false],
  ])(
    'says of an account (%s) %s what the checkout does',
    async (kind, _, { stripe, user, issue }, isOpen) => {
      let ways: string[] = []
      const change = (couple: Couple) => {
        Object.assign(couple.settings.stripe, stripe)
        Object.assign(couple.user, user)
        const blocked = { payment_type: 'balance', status: 'CURRENT', affected_action: 'PAYMENTS', data: {} }
        if (issue) couple.settings.payment_issues = [blocked]
        // The checkout is asked in here because this callback is handed the couple, and last so
        // that it sees the changes made above.
        ways = waysToPay(couple).map(({ name }) => name)
      }
      await showTile(Checklist, { couple: kind, change })
      // Row and checkout are compared as a pair: "under review" must give [false, false]. A ticked
      // row without card payment fails, and so does the reverse.
      expect([rows()[8]?.startsWith('checked'), ways.includes('Card')]).toEqual([isOpen, isOpen])
      expect(rows()[8]?.includes('not able to receive gifts')).toBe(!isOpen)
    },
  )

  // After the name come the path, the marks already set and the number of requests expected. A
  // null path leaves one step open, so nothing is reported; a mark that is already set keeps the
  // report from being repeated.
  it.each([
    ['is complete', 'anaandben', [], 1],
    ['is complete and known to be', 'anaandben', ['HAS_FINISHED_CHECKLIST'], 0],
    ['lacks a step', null, [], 0],
  ])('tells the server when it %s', async (_, path, known, times) => {
    const change = ({ user, attributes }: Couple) => {
      user.path = path
      for (const key of known) setAttribute(attributes, key)
    }
    const { sent } = await showTile(Checklist, { change })
    // A count of 0 would also hold before a request had gone out, so the page has to settle before
    // counting.
    await untilQuiet()
    expect(sent('set-finished-checklist-attribute')).toBe(times)
  })

  it('shows what the partner has done while the app was in the background', async () => {
    const { service } = await showTile(Checklist, { couple: 'new' })
    expect(rows()[8]).toContain('warning')
    service.couple.settings.payment_type.online_payment_type = 'BALANCE'
    // Puts the clock nine hours (32,400,000 ms) ahead, so that the return to the app comes long
    // after the first load. Just Date is replaced; setTimeout and its kin stay real.
    vi.useFakeTimers({ now: Date.now() + 9 * 60 * 60_000, toFake: ['Date'] })
    onTestFinished(() => void vi.useRealTimers())
    document.dispatchEvent(new Event('visibilitychange'))
    await vi.waitFor(() => expect(rows()[8]).toContain('checked'))
  })

  it('shows nothing about a couple that could not be loaded', async () => {
    // Fails the request for the couple itself; for other addresses the callback returns undefined
    // and so gives no answer of its own.
    const answer = ({ url }: Request) =>
      url.endsWith('/users/4711') ? new Response(null, { status: 404 }) : undefined
    const { sent } = await showTile(Checklist, { answer })
    expect(screen.getByRole('alert').textContent).toContain('There was an error loading!')
    expect(sent('set-finished-checklist-attribute')).toBe(0)
  })
})
