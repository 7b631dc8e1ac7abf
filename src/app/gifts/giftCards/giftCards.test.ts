/*
 * Tests the gift card screens in the running app, from the brand list through a single brand to a
 * gift that already is a card. openPayoutScreen sets up a couple, opens a path and returns the
 * means to check the outcome, such as the money requests, the balance, the alerts and the
 * addresses the app left for. Some tests change the couple's records on the service directly and
 * then call returnLater or navigate, because the page has to ask again to learn of the change. The
 * rules for denominations and the order of categories are tested without a screen.
 */
import userEvent from '@testing-library/user-event'
import { fireEvent, screen, waitFor, within } from '@testing-library/vue'
import { describe, expect, it, vi } from 'vitest'
import { giftCardBrands } from '@service/records/money/brands'
import type { Couple } from '@service/records/couple'
import { arrangePayouts, payOut } from '@service/records/money/payouts'
import { setUpTwoFactor } from '@service/records/twoFactor'
import { pasteCode } from '@tests/support/oneTimeCode'
import { button, openPayoutScreen, returnLater, text } from '@tests/support/areas/payoutScreen'
import { untilQuiet } from '@tests/support/localService'
import { WV } from '@/shell/session/wv'
import { takeReason } from '@/shell/turnedAway'
import { FAILED } from '../payout/payoutTexts'
import { categoryOptions, denominationOptions, isAffordable } from './brandChoice'

const LIST = '/gifts/balance/brands'
const amountField = () => screen.findByLabelText<HTMLInputElement>('Choose Amount')
const tiles = () => screen.queryAllByRole('article').map((tile) => tile.getAttribute('aria-label'))
/**
 * getByRole throws if the tile is missing, and so do the getByText calls on it, which therefore
 * need no expect.
 */
const tile = (name: string) => within(screen.getByRole('article', { name }))

describe('the brand list', () => {
  it('filters by speed, name and category', async () => {
    await openPayoutScreen(LIST)
    await text('All Available')
    await userEvent.selectOptions(screen.getByLabelText('Delivery Speed'), 'Next Day Delivery')
    expect([tiles(), screen.queryByText('Zero-fee Options')]).toEqual([['PayPal', 'Venmo'], null])
    await userEvent.selectOptions(screen.getByLabelText('Delivery Speed'), 'All')
    await userEvent.type(screen.getByLabelText('Search for a partner'), 'AMA')
    expect(tiles()).toEqual(['Amazon'])
    // The filters add up: AMA is still typed in, and Amazon is not in Travel.
    await userEvent.selectOptions(screen.getByLabelText('Category'), 'Travel')
    expect(tiles()).toEqual([])
  })

  it('explains why a brand cannot be redeemed, still opens it, and follows the balance', async () => {
    const { couple } = await openPayoutScreen(LIST, {
      balance: 30,
      activePayout: true,
      dailyMaxReached: true,
    })
    await text('Low-fee Options')
    tile('Venmo').getByText('Request in Progress')
    tile('Virtual Prepaid Mastercard').getByText('Daily Maximum Reached')
    tile('Harbour Air').getByText('Insufficient Funds')
    expect(tile('Harbour Air').getByText('Learn More').getAttribute('href')).toContain(`${LIST}/harbourair`)
    // The record changes on the service alone; returnLater makes the open page ask for it.
    arrangePayouts(couple, { balance: 500, activePayout: false })
    returnLater()
    await waitFor(() => tile('Venmo').getByText('Next Day Delivery'))
    tile('Harbour Air').getByText('Instant Delivery')
  })

  it('opens only within a confirmation', async () => {
    const { leftFor, asked } = await openPayoutScreen(LIST, {
      change: (couple) => setUpTwoFactor(couple, { confirmed: false }),
    })
    await waitFor(() => expect(leftFor).toEqual(['classic-pages.html#gifts']))
    // No products were asked for, so the check comes before the list is loaded.
    expect(asked('products')).toBe(0)
  })

  it('sorts "Other" last', () => {
    const categories = ['Travel', 'Other', 'Dining', 'Zoo'].map((name, id) => ({ id, name }))
    expect(categoryOptions(categories).map((option) => option.text)).toEqual([
      'Dining',
      'Travel',
      'Zoo',
      'Other',
    ])
  })
})

it.each([LIST, '/gifts/your-gift-cards'])(
  'sends a couple that is not verified from %s to prove itself',
  async (path) => {
    const { router } = await openPayoutScreen(path, { change: ({ user }) => (user.fraud_status = null) })
    await waitFor(() => expect(router.currentRoute.value.params.next).toBe(path.slice(1)))
  },
)

it.each([
  ['paypal-redeem', '/mass-pay-redeem/PAYPAL-REDEEM'],
  ['Wishvale-Gives', '/wishvale-gives-redeem/WISHVALE-GIVES'],
])('redirects from %s, which is no gift card', async (brand, path) => {
  const { router } = await openPayoutScreen(`${LIST}/${brand}`)
  await waitFor(() => expect(router.currentRoute.value.path).toBe(path))
})

describe('a gift card from the balance', () => {
  // A complete brand record whose price range is swapped for the given fixed values.
  const fixed = (...values: number[]) => ({
    ...giftCardBrands[0]!,
    price_type: 'FIXED',
    range: null,
    fixed: values.map((value) => ({ value })),
  })

  it('offers the denominations that take all or leave ten dollars', () => {
    expect(denominationOptions(fixed(10, 25, 50, 55, 60), 60)).toEqual([10, 25, 50, 60])
    // The balance would cover either value and leave enough, so it is giftCardHelpers that turns
    // this card down.
    expect(isAffordable(fixed(1, 2000), 5000)).toBe(false)
    // Neither uses the whole balance nor leaves enough of it.
    expect(isAffordable(fixed(25, 50), 30)).toBe(false)
  })

  it('stays while the server fails, and returns to the gifts if the brand is no longer offered', async () => {
    let isDown = true
    const { leftFor } = await openPayoutScreen(`${LIST}/gone`, {
      answer: ({ url }) => (isDown && url.includes('/get-') ? new Response('', { status: 500 }) : undefined),
    })
    const reload = await button('Reload')
    // A failing server must not be taken for a brand that is gone: the screen stays and offers
    // Reload. Only the real answer after that leads away.
    expect(leftFor).toEqual([])
    isDown = false
    reload.click()
    await waitFor(() => expect(leftFor).toEqual(['classic-pages.html#gifts']))
    expect([takeReason(), screen.queryByText('Reload')]).toEqual(['unavailable', null])
  })

  it('lowers a tip that no longer fits, sends it, and opens the code', async () => {
    const { moneyRequests, balance, leftFor, paid } = await openPayoutScreen(`${LIST}/fernhotels`)
    // The tip of 25 no longer fits once 488 is typed, as 513 is more than the balance of 500. It
    // drops to 10, which makes 498 and leaves 2.
    await userEvent.click(await button('$25'))
    await userEvent.type(await amountField(), '488')
    await text('$498.00')
    await userEvent.click(await button('REDEEM'))
    await userEvent.click(await button('Get Gift Card Code'))
    expect(moneyRequests()[0]?.body).toEqual({
      brand: 'FERNHOTELS',
      amount: 488,
      wv_tip_amount: 10,
      data: {},
    })
    expect([balance(), leftFor]).toEqual([
      2,
      [expect.stringContaining(`/users/redemptions/lookup/${paid()[0]?.id}`)],
    ])
    await text('Low-fee Options')
  })

  it('says that the money is back when the redemption fails', async () => {
    const { balance } = await openPayoutScreen(`${LIST}/fernhotels`, { outcome: 'FAILED' })
    await userEvent.type(await amountField(), '50')
    await userEvent.click(await button('REDEEM'))
    await text(FAILED)
    await userEvent.click(await button('Close'))
    expect([(await amountField()).value, balance()]).toEqual(['', 500])
  })

  it.each(['the list is opened again', 'the app is taken up again'])(
    'tells on the brand list that a redemption has failed since, once %s',
    async (when) => {
      // pendingLooks keeps the redemption pending for a while, so that it can fail later, when the
      // brand screen is no longer open.
      const { couple, router } = await openPayoutScreen(`${LIST}/fernhotels`, { pendingLooks: 9 })
      await userEvent.type(await amountField(), '50')
      await userEvent.click(await button('REDEEM'))
      await waitFor(() => expect(couple.gifts.redemptions[0]?.redemption_value).toBe(50))
      await router.push(LIST)
      await text(/is being processed/)
      // Lets open requests finish first, so that the failure is found by a later look and not by
      // one already under way.
      await untilQuiet()
      couple.gifts.redemptions[0]!.status = 'FAILED'
      if (when.startsWith('the app')) returnLater()
      else {
        // Pushing LIST from LIST would be a duplicate navigation that the router drops, so the
        // test goes elsewhere first.
        await router.push('/gifts')
        await router.push(LIST)
      }
      await text(FAILED)
    },
  )

  it('shows the new balance after a time in the background, and keeps the typed amount', async () => {
    const { couple } = await openPayoutScreen(`${LIST}/fernhotels`, {
      change: ({ user }) => (user.mfa_method = null),
    })
    // 600 is above the balance of 500 and refused at first. With 700 the same text becomes valid,
    // without being typed again.
    await userEvent.type(await amountField(), '600')
    await text(/between \$10\.00 and \$500\.00/)
    arrangePayouts(couple, { balance: 700 })
    returnLater()
    await text('$700')
    expect([(await amountField()).value, (await button('REDEEM')).disabled]).toEqual(['600', false])
  })

  it('shows no buttons for a new account', async () => {
    await openPayoutScreen(`${LIST}/amazon`, { newAccount: true })
    await text(/brief review period/)
    // The pattern covers both kinds of button, as an Amazon card has a login in place of REDEEM.
    expect(screen.queryByRole('button', { name: /REDEEM|Amazon/ })).toBeNull()
    expect((await amountField()).disabled).toBe(true)
  })
})

describe('an Amazon card', () => {
  function installPlugin() {
    // Does not answer by itself. The test calls a recorded callback when it is ready, which keeps
    // the login open during the second click.
    const authorize = vi.fn<(scopes: number, done: (answer: object) => void, failed: () => void) => void>()
    vi.stubGlobal('AmazonLoginPlugin', { signOut: (done: () => void) => done(), authorize })
    return authorize
  }

  // In the sandbox, a fixed test account and type 0 are sent instead of the id that the login
  // returned, here A1.
  it.each([
    [false, { account_id: 'A1', account_type: 2 }],
    [true, { account_id: 'amzn1.account.TEST', account_type: 0 }],
  ])(
    'needs an amount, asks once, and is credited also after a code (sandbox: %s)',
    async (isSandbox, account) => {
      const authorize = installPlugin()
      const { couple, paid, moneyRequests, leftFor } = await openPayoutScreen(`${LIST}/Amazon`)
      WV.amazon_sandbox = isSandbox
      const login = await button('Login with Amazon')
      expect(login.disabled).toBe(true)
      await fireEvent.update(await amountField(), '20')
      // Two clicks in one tick, before the page can be drawn again; a single authorization must
      // come of them.
      login.click()
      login.click()
      await waitFor(() => expect(authorize).toHaveBeenCalledOnce())

      // From now on the service demands a code, so the first money request does not pay out and a
      // second one follows after the code. The account is checked on that second request, and only
      // one payout is made.
      setUpTwoFactor(couple, { confirmed: false })
      authorize.mock.calls[0]?.[1]({ user: { user_id: 'A1', email: 'a@example.com' } })
      await pasteCode()
      await text('Your request was submitted.')
      expect(moneyRequests()[1]?.body).toMatchObject({
        amount: 20,
        data: { ...account, email: 'a@example.com' },
      })
      expect([paid().length, leftFor]).toEqual([1, ['https://www.amazon.com/']])
    },
  )

  it('sends nothing without permission from Amazon', async () => {
    installPlugin().mockImplementation((_scopes, _done, failed) => failed())
    const { alerts, moneyRequests } = await openPayoutScreen(`${LIST}/amazon`)
    await fireEvent.update(await amountField(), '20')
    await userEvent.click(await button('Login with Amazon'))
    await waitFor(() => expect(alerts[0]).toContain("We didn't receive authorization"))
    expect(moneyRequests()).toEqual([])
  })
})

describe('a gift that is a card', () => {
  // Returns the service's own record, so setting a field on it changes what the app is told next.
  const cardOf = ({ gifts }: Couple) => gifts.purchased.find((gift) => gift.is_for_1to1_redemption)!

  it('is chosen with a code, and is off the list once redeemed', async () => {
    const { moneyRequests } = await openPayoutScreen('/gifts/your-gift-cards', {
      change: (couple) => setUpTwoFactor(couple, { confirmed: false }),
    })
    await userEvent.click(await button(/^Select: /))
    await pasteCode()
    await userEvent.click(await button('REDEEM'))
    await userEvent.click(await button('Get Gift Card Code'))
    await text('No gift card is waiting to be redeemed.')
    // No amount or brand is sent, only the id of the gift. The single entry also shows that the
    // code given at the selection was enough for redeeming.
    expect(moneyRequests()).toEqual([{ path: '/users/redemptions/gift-card-redeem', body: { pid: 8105 } }])
  })

  it('leads to the history once it is redeemed, as after a reload of the page or on the phone of the partner', async () => {
    const { couple, leftFor, alerts } = await openPayoutScreen('/gifts/gift-card-redeem/8105')
    const redeem = await button('REDEEM')
    // The card gets redeemed elsewhere while this screen still shows it. The screen notices when
    // REDEEM is pressed and says so in an alert.
    cardOf(couple).is_for_1to1_redemption = false
    payOut(couple, { brand: 'CEDARCLAY', redemption_value: 50 })
    redeem.click()
    await waitFor(() => expect(leftFor).toEqual(['classic-pages.html#gifts/balance']))
    expect(takeReason()).toBe('redeemed')
    expect(alerts).toEqual([expect.stringMatching(/^\$50\.00 to Cedar & Clay was requested in the meantime/)])

    // Here the card is already redeemed when the screen opens. It leads to the history again, but
    // without an alert.
    const reloaded = await openPayoutScreen('/gifts/gift-card-redeem/8105', {
      // The failed payout has the same brand and value, and must not hide the one that did not
      // fail.
      change(fresh) {
        cardOf(fresh).is_for_1to1_redemption = false
        payOut(fresh, { brand: 'CEDARCLAY', redemption_value: 50 })
        // An equal card from the balance. The history does not tell the two apart.
        payOut(fresh, { brand: 'CEDARCLAY', redemption_value: 50, status: 'FAILED' })
      },
    })
    await waitFor(() => expect(reloaded.leftFor).toEqual(['classic-pages.html#gifts/balance']))
    expect(reloaded.alerts).toEqual([])
  })

  it('is not called redeemed if its redemption has failed', async () => {
    const { alerts } = await openPayoutScreen('/gifts/gift-card-redeem/8105', {
      change(couple) {
        // The gift's mark alone only says that the card is taken; the failed payout in the history
        // tells a failed redemption from a finished one.
        cardOf(couple).is_for_1to1_redemption = false
        payOut(couple, { brand: 'CEDARCLAY', redemption_value: 50, status: 'FAILED' })
      },
    })
    await text('Your Gift Card Gifts')
    expect(alerts).toEqual(['Your redemption failed. The funds are back in your wallet.'])
  })

  it('opens although the history cannot be loaded, but is not redeemed without it', async () => {
    const { moneyRequests, alerts } = await openPayoutScreen('/gifts/gift-card-redeem/8105', {
      answer: ({ url }) =>
        url.endsWith('/item_redemptions') ? new Response('', { status: 500 }) : undefined,
    })
    await userEvent.click(await screen.findByRole('button', { name: 'REDEEM' }, { timeout: 10_000 }))
    // The history shows whether the card was redeemed in the meantime, so without it pressing
    // REDEEM ends in an alert and no money request.
    await waitFor(() => expect(alerts).toHaveLength(1), { timeout: 10_000 })
    expect(moneyRequests()).toEqual([])
  })

  // No gift has the id 999. Gift 8105 exists, but its 50 is not among the denominations, which the
  // test sets to 25 and 100.
  it.each([
    [999, 'Invalid giftcard ID 999'],
    [8105, 'Invalid giftcard amount (50) please contact support'],
  ])('leads back from gift %d, which cannot be redeemed', async (id, alert) => {
    const { alerts } = await openPayoutScreen(`/gifts/gift-card-redeem/${id}`, {
      change: (couple) => (cardOf(couple).denominations = [25, 100]),
    })
    await text('Your Gift Card Gifts')
    expect(alerts).toEqual([alert])
  })
})
