import userEvent from '@testing-library/user-event'
import { render, screen, waitFor, within } from '@testing-library/vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { untilQuiet } from '@tests/support/localService'
import { pasteCode } from '@tests/support/oneTimeCode'
import * as browser from '@/platform/browser'
import { settings } from '@/platform/settings'
import * as pages from '@/shell/pages'
import type { RedeemedItem as Redeemed } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import RedeemBalance from './RedeemBalance.vue'
import RedeemedItem from './RedeemedItem.vue'
import { payoutContact } from './redemptions'

type Options = Parameters<typeof openClassicPage>[1]

const openOutside = vi.fn<typeof browser.openOutside>()

beforeEach(() => {
  openOutside.mockReset()
  vi.spyOn(browser, 'openOutside').mockImplementation(openOutside)
})

const openHistory = (options?: Options) => ({
  ...openClassicPage('settled', options),
  ...render(RedeemBalance),
})
const row = (brand: string, index = 0) =>
  within(screen.getAllByAltText(brand)[index]!.closest<HTMLElement>('li')!)
const redeemed = (brand: string) => App.userData.balance.redeemedItems.find((one) => one.brand === brand)!

describe('the history', () => {
  it.each([
    ['Virtual Prepaid Mastercard', 0, /\$50\.00.*4 days ago.*Activate Virtual.*FAQs.*cards@/],
    ['Venmo', 0, /\$40\.00 ?Requested: .*Venmo: @ana-silva.*in progress/],
    ['Venmo', 1, /Sent: .*Venmo: \+1\(831\) 555-0142.*approved/],
    ['PayPal', 0, /Funds returned$/],
    ['PayPal', 1, /Sent: .*PayPal: ana@example.com/],
    ['Riduver', 0, /Book Now$/],
    ['Wishvale Gives', 0, /\$10\.00 ?2 weeks ago$/],
    ['Inactivity Fee', 0, /Gift Card Terms & Conditions/],
    ['Bluebird Rail', 0, /no longer available.*Get Code$/],
    ['Harbour Air', 0, /Get Code$/],
  ])('shows the result of %s (%i)', (brand, index, words) => {
    openHistory()
    const shown = screen.getAllByAltText(brand)[index]!.closest('li')!.textContent
    expect(shown.replace(/\s+/g, ' ').trim()).toMatch(words)
  })

  it('includes brands without a row in the total, and shows the right card in each row', () => {
    openClassicPage()
    const { redeemedItems } = App.userData.balance
    redeemedItems.splice(1, 0, { ...redeemedItems[0]!, id: 1, brand: 'GONE' })
    const { container } = render(RedeemBalance)
    expect(screen.getByRole('heading', { name: /Redeemed Items/ }).textContent).toContain(
      String(redeemedItems.length),
    )
    expect(container.querySelectorAll('li')).toHaveLength(redeemedItems.length - 1)
    expect(row('Harbour Air').getByText('$200.00')).toBeTruthy()
  })

  it('shows a code as soon as it is available, and returned money together with the new balance', async () => {
    let isDown = true
    const options: Options = {
      answer: ({ url }) =>
        isDown && url.includes('appuserdata') ? new Response(null, { status: 500 }) : undefined,
    }
    const { service, sent, unmount } = openHistory(options)
    expect(row('Salt & Olive').getByText('Processing')).toBeTruthy()
    await waitFor(() => expect(row('Salt & Olive').getByText('Get Code')).toBeTruthy())
    expect(row('Trailhead Outfitters').getByText('Processing')).toBeTruthy()
    const before = App.userData.balance.remaining.wishvale
    unmount()

    // The balance cannot be loaded, so the row waits for it.
    const failed = render(RedeemBalance)
    await waitFor(() => expect(sent('appuserdata').length).toBeGreaterThan(0))
    expect(row('Trailhead Outfitters').getByText('Processing')).toBeTruthy()
    failed.unmount()

    isDown = false
    render(RedeemBalance)
    await waitFor(() => expect(row('Trailhead Outfitters').getByText('Funds returned')).toBeTruthy())
    expect(App.userData.balance.remaining.wishvale).toBe(before! + 25)
    expect(service.couple.gifts.redemptions.some(({ status }) => status === 'PENDING')).toBe(false)
  })

  it.each([
    [{ wishvale: 0, target: 0 }, '', ['wishvale BALANCE$0']],
    [{ wishvale: 12.5, target: 0 }, 'TARGET', ['wishvale BALANCE$12.5', 'target BALANCE$0']],
    [{ wishvale: 0, target: 7 }, 'TARGET', ['target BALANCE$7']],
  ])('shows of %j, for a couple of "%s", %j', (remaining, partner, tiles) => {
    openClassicPage('settled', { userData: { partner } })
    App.userData.balance.remaining = remaining
    const { container } = render(RedeemBalance)
    const shown = [...container.querySelectorAll('.wv-figure')].map((one) => one.parentElement!.textContent)
    expect(shown.map((text) => text.replace(/\s*remaining\s*/, '').trim())).toEqual(tiles)
  })

  it('asks for a one-time code before it leads to the brands', async () => {
    const { service } = openHistory()
    service.couple.user.mfa_method = App.userData.mfaMethod = 'EMAIL'
    await userEvent.click(screen.getByRole('button', { name: 'Redeem' }))
    await pasteCode()
    const brands = `screenhash=${encodeURIComponent('gifts/balance/brands')}&id=`
    await waitFor(() => expect(openOutside).toHaveBeenCalledWith(expect.stringContaining(brands)))
  })
})

describe('a code', () => {
  const lookup = (reply: () => Response): Options => ({
    answer: ({ url }) => (url.includes('/lookup/') ? reply() : undefined),
  })
  const link = (certificate_link?: string) => () => Response.json({ data: { certificate_link } })
  const getCode = () => userEvent.click(row('Harbour Air').getByRole('button'))
  const path = '/users/redemptions/lookup/5203'

  it.each([
    ['its address', link('https://cards.example/1'), 'https://cards.example/1'],
    ['no address', link(), `SignIn?n=${encodeURIComponent(path)}`],
    ['a script', link('javascript:alert(1)'), `SignIn?n=${encodeURIComponent(path)}`],
    ['a fault', () => new Response(null, { status: 500 }), `SignIn?n=${encodeURIComponent(path)}`],
  ])('opens in the app once the server has sent %s', async (_, reply, address) => {
    openHistory(lookup(reply))
    await getCode()
    await waitFor(() => expect(openOutside).toHaveBeenCalledExactlyOnceWith(expect.stringContaining(address)))
  })

  it('does not open on another screen', async () => {
    let reply!: () => void
    const isHeld = new Promise<void>((resolve) => (reply = resolve))
    const { unmount, sent } = openHistory({
      answer: async ({ url }) => void (url.includes('/lookup/') && (await isHeld)),
    })
    await getCode()
    await waitFor(() => expect(sent('/lookup/')).toHaveLength(1))
    unmount()
    reply()
    await untilQuiet()
    expect(openOutside).not.toHaveBeenCalled()
  })

  it.each([
    ['a new tab', false],
    ['this one where the browser blocks it', true],
  ])('opens on the web site in %s', async (_, isBlocked) => {
    const goTo = vi.spyOn(pages, 'goTo').mockReturnValue()
    const tab = {
      document: { body: {} },
      opener: window,
      location: { replace: vi.fn<(url: string) => void>() },
    }
    vi.spyOn(window, 'open').mockReturnValue(isBlocked ? null : (tab as unknown as Window))
    openHistory(lookup(() => new Response(null, { status: 500 })))
    App.isApp = false
    await getCode()
    await waitFor(() => expect(isBlocked ? goTo : tab.location.replace).toHaveBeenCalledExactlyOnceWith(path))
    expect(tab.opener).toBe(isBlocked ? window : null)
  })

  it('of an Amazon card is the screen that leads to the shop', async () => {
    const { sent } = openHistory()
    const gotoHash = vi.spyOn(router, 'gotoHash').mockReturnValue(true)
    await userEvent.click(row('Amazon').getByRole('button'))
    expect(gotoHash).toHaveBeenCalledWith(`gifts/balance/view/${redeemed('AMAZON').id}`)
    expect(sent('/lookup/')).toHaveLength(0)
  })
})

it.each<[Redeemed['paypal_redeem_request'], string]>([
  [{ request_phone: '18315550142' }, '+1(831) 555-0142'],
  [{ request_phone: '8315550142' }, '+1(831) 555-0142'],
  [{ request_handle: 'ana', request_phone: '8315550142' }, '@ana'],
  [{}, ''],
  [undefined, ''],
])('reads the Venmo account %j as "%s"', (paypal_redeem_request, contact) => {
  expect(payoutContact({ brand: 'VENMO-REDEEM', paypal_redeem_request } as Redeemed)).toBe(contact)
})

describe('the screen of money that is in an account at a shop', () => {
  beforeEach(() => void vi.useFakeTimers())
  afterEach(() => void vi.useRealTimers())

  function openItem(argument: string | (() => string)) {
    openClassicPage()
    const replaceHash = vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
    router.argument = typeof argument === 'string' ? argument : argument()
    return { replaceHash, ...render(RedeemedItem) }
  }
  const idOf = (brand: string) => () => String(redeemed(brand).id)

  it.each(['', 'abc', '-5203', '99999'])('leaves for the gifts when "%s" names nothing', (argument) => {
    const { replaceHash, container } = openItem(argument)
    expect(replaceHash).toHaveBeenCalledExactlyOnceWith('gifts')
    expect(container.textContent).toBe('')
  })

  it.each<[string, string, (unmount: () => void) => void, number]>([
    ['by itself after a while', 'AMAZON', () => undefined, 1],
    ['at a tap, and then not again', 'AMAZON', () => screen.getByText('Shop Now').click(), 1],
    ['not once the screen was left', 'AMAZON', (unmount) => unmount(), 0],
    ['only at a tap for the airline', 'RIDUVER', () => undefined, 0],
  ])('opens the shop %s', (_, brand, act, times) => {
    const { unmount } = openItem(idOf(brand))
    vi.advanceTimersByTime(9_000)
    expect(openOutside).not.toHaveBeenCalled()
    act(unmount)
    vi.advanceTimersByTime(60_000)
    expect(openOutside).toHaveBeenCalledTimes(times)
  })

  it('is removed from the history by its back button, because it would open the shop again', () => {
    const { replaceHash } = openItem(idOf('AMAZON'))
    screen.getByRole('button', { name: 'Back' }).click()
    expect(replaceHash).toHaveBeenCalledExactlyOnceWith('gifts')
  })

  it('leads an airline customer to the airline', () => {
    openItem(idOf('RIDUVER'))
    screen.getByText('Book Now').click()
    expect(openOutside).toHaveBeenCalledWith(settings.riduverGCURL)
  })
})
