/*
 * These tests check the debit card payout from two sides. The first ones open the screen at CARD,
 * press its buttons as the couple would, and compare what is shown with the money requests and the
 * balance that the test service holds. The group at the end runs useCardLink alone, on a faked
 * clock and inside its own effect scope, where stopping the scope plays the part of leaving the
 * screen.
 */
import userEvent from '@testing-library/user-event'
import { fireEvent, screen } from '@testing-library/vue'
import { afterEach, describe, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { arrangePayouts } from '@service/records/money/payouts'
import {
  button,
  isMoneyRequest,
  openPayoutScreen,
  returnLater,
  text,
} from '@tests/support/areas/payoutScreen'
import { signIn } from '@tests/support/signIn'
import { FAILED } from '../payout/payoutTexts'
import { useCardLink } from './useCardLink'

const CARD = '/wishvale-debit-card-redeem'

it('requires the acknowledgement, sends the tip separately, and opens the card', async () => {
  const { moneyRequests, leftFor } = await openPayoutScreen(CARD)
  await fireEvent.update(await screen.findByLabelText('Requested Amount'), '100')
  await userEvent.click(await button('$5'))
  await userEvent.click(await button('Redeem'))
  await userEvent.click(await button('Confirm'))
  await text(/You must acknowledge the above/)
  await userEvent.click(screen.getByRole('checkbox'))
  await userEvent.click(await button('Confirm'))
  await userEvent.click(await button(/Access Virtual/))
  await vi.waitFor(() => expect(leftFor[0]).toContain('/prepaid-card/'))
  // The list has exactly one entry, so the first "Confirm", pressed without the checkbox, sent
  // nothing. The $5 tip travels in its own field and is not added to the amount, which stays 100.
  expect(moneyRequests().map(({ body }) => body)).toEqual([
    { amount: 100, acknowledgement: true, wvTipAmount: 5 },
  ])
})

it('keeps the confirmed figures although the balance has changed meanwhile', async () => {
  const { couple } = await openPayoutScreen(CARD)
  await fireEvent.update(await screen.findByLabelText('Requested Amount'), '460')
  await userEvent.click(await button('$25'))
  await userEvent.click(await button('Redeem'))
  arrangePayouts(couple, { balance: 470 })
  returnLater()
  // Seeing $470.00 proves that the page has taken over the new balance before the dialog is
  // checked.
  await screen.findAllByText('$470.00')
  // 460 + 25 = 485 was confirmed. The new balance of 470 no longer covers that sum, yet the open
  // dialog must not recalculate it.
  expect(screen.getByRole('dialog').textContent).toContain('$485.00')
})

it('keeps the confirmation open while the request is running', async () => {
  let release: (() => void) | undefined
  const { asked } = await openPayoutScreen(CARD, {
    // Only the money request is held back, until `release` is called; `pass` then lets it through.
    // For other requests the function returns undefined.
    answer: (request, pass) =>
      isMoneyRequest(request) ? new Promise<void>((resolve) => (release = resolve)).then(pass) : undefined,
  })
  await userEvent.click(await button('Redeem'))
  await userEvent.click(screen.getByRole('checkbox'))
  await userEvent.click(await button('Confirm'))
  // `release` is set only once the request has arrived, so the busy state cannot be checked
  // earlier.
  await vi.waitFor(() => expect(release).toBeDefined())
  expect([(await button('Submitting')).disabled, asked('/get-the-card')]).toEqual([true, 1])
  release?.()
  await text('Request Submitted')
  expect(screen.queryByRole('dialog')).toBeNull()
})

it('removes "submitted" if the card could not be created and the money is back in the balance', async () => {
  const { couple, balance } = await openPayoutScreen(CARD, { pendingLooks: 1, outcome: 'FAILED' })
  await userEvent.click(await button('Redeem'))
  await userEvent.click(screen.getByRole('checkbox'))
  await userEvent.click(await button('Confirm'))
  await text(FAILED)
  // Null means that none of the three progress texts is left on the screen, and 500 that nothing
  // is missing from the balance.
  expect([screen.queryByText(/Request Submitted|Processing|Access/), balance()]).toEqual([null, 500])
  expect(couple.gifts.redemptions[0]?.status).toBe('FAILED')
})

it('shuts the form when the server answers that the limit is reached', async () => {
  const { couple, alerts } = await openPayoutScreen(CARD)
  const scroll = vi.spyOn(Element.prototype, 'scrollIntoView')
  await userEvent.click(await button('Redeem'))
  // The limit is set after the form has been opened and "Redeem" pressed, so that the answer to
  // "Confirm" is what brings the news.
  couple.payouts.dailyMaxReached = true
  await userEvent.click(screen.getByRole('checkbox'))
  await userEvent.click(await button('Confirm'))
  await text(/reached the limit/)
  expect([(await button('Redeem')).disabled, alerts]).toEqual([true, []])
  // `contexts` holds the `this` of each call, so this proves a single scroll, made on the alert
  // itself.
  expect(scroll.mock.contexts).toEqual([screen.getByRole('alert')])
})

it('says that the balance is too small, not that the least is above the most', async () => {
  await openPayoutScreen(CARD, { balance: 3 })
  await text(/enough funds/)
  // The pattern wants at least three characters before ".00", so a maximum taken from the balance,
  // "$3.00", would not match.
  await text(/Minimum \$10\.00 and maximum \$[\d,]{3,}\.00/)
})

describe('the wait for the card', () => {
  afterEach(() => vi.useRealTimers())

  // Every request gets the same answer, and without `link` the card stays unfinished. useCardLink
  // starts its first lookup by itself, so requests count from `scope.run` on, before any press.
  function waitForCard(id: number, link?: string) {
    // The pause between lookups runs on setTimeout and the deadline on Date.now(), so both have to
    // move together.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
    const { requests } = signIn(() => Response.json({ data: { certificate_link: link } }))
    const leave = vi.spyOn(window, 'open').mockReturnValue(null)
    const scope = effectScope()
    return { requests, leave, scope, card: scope.run(() => useCardLink(id))! }
  }

  it('gives up after five minutes, follows no script, and starts again with a press', async () => {
    const { requests, card, leave, scope } = waitForCard(7, 'javascript:alert(1)')
    card.lookupForCard()
    // The deadline lies at 300 seconds. The extra 10 seconds leave room for the last 2-second
    // pause, after which the lookup finds the deadline passed and gives up.
    await vi.advanceTimersByTimeAsync(310_000)
    const asked = requests.length
    // Another minute without a new request shows that no retry is still scheduled.
    await vi.advanceTimersByTimeAsync(60_000)
    expect([card.processing.value, card.hasGivenUp.value, requests.length]).toEqual([false, true, asked])
    card.lookupForCard()
    await vi.advanceTimersByTimeAsync(3_000)
    expect(requests.length).toBeGreaterThan(asked)
    expect(leave).not.toHaveBeenCalled()
    scope.stop()
  })

  it.each([undefined, 'https://card.example/7'])('does nothing with the late answer %s', async (link) => {
    const { requests, card, leave, scope } = waitForCard(7, link)
    card.lookupForCard()
    // The scope stops while the first lookup is under way. Without the hasLeft checks, a missing
    // link would lead to a status request, and a found one would open, because the press has set
    // `processing`.
    scope.stop()
    await vi.advanceTimersByTimeAsync(10_000)
    expect([requests.length, leave.mock.calls]).toEqual([1, []])
  })

  it('does not request a card without an id', async () => {
    // Zero is falsy, so startLooking returns before it sets a deadline or sends a request.
    const { requests } = waitForCard(0)
    await vi.advanceTimersByTimeAsync(10_000)
    expect(requests).toEqual([])
  })
})
