import userEvent from '@testing-library/user-event'
import { render, screen, waitFor, within } from '@testing-library/vue'
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import type { CoupleKind } from '@service/records/profile'
import { openClassicPage } from '@tests/support/classicPage'
import { pasteCode } from '@tests/support/oneTimeCode'
import * as pages from '@/shell/pages'
import type { ClassicBalance, ReceivedGift } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { bankActivityOf, isRedeemable, looksTooSmall, tagOf } from './giftActions'
import GiftsList from './GiftsList.vue'
import GiftsListItem from './GiftsListItem.vue'
import GiftStatsHeader from './GiftStatsHeader.vue'

const openPage = vi.fn<typeof pages.openPage>()

beforeEach(() => {
  openPage.mockReset()
  vi.spyOn(pages, 'openPage').mockImplementation(openPage)
  Object.assign(router, { recognizedPath: 'gifts', argument: '' })
})

type Options = Parameters<typeof openClassicPage>[1]

function openList(couple?: CoupleKind, options?: Options) {
  const page = openClassicPage(couple, options)
  render(GiftsList)
  return page
}

const gift = (fields: Partial<ReceivedGift>) =>
  ({ received: 1, opened: 1, offline: 0, usercreated: 0, product_type: 'BALANCE', ...fields }) as ReceivedGift

describe('the list', () => {
  it('groups new gifts, opened gifts and pledges, and shows the history on its tab', async () => {
    const { service } = openList()
    await screen.findByText('5 new gifts')
    expect(screen.getAllByRole('link', { name: /^Open Gift/ })).toHaveLength(5)
    const row = within((await screen.findByText('Emma Lindgren')).closest('li')!)
    expect(row.getByRole('link', { name: 'Note Sent' }).getAttribute('href')).toBe('#gifts/notes/8105')
    expect(screen.queryByText('Uncle Henry')?.closest('li')?.textContent).toContain('New Gift!')
    expect(service.couple.gifts.purchased.some(({ name }) => name === 'Lily & Sam Porter')).toBe(true)
    expect(screen.queryByText('Lily & Sam Porter')).toBeNull()

    await userEvent.click(screen.getByRole('link', { name: 'Redemption History' }))
    expect(screen.queryByText('Emma Lindgren')).toBeNull()
    expect(App.userData.gifts.showBalance).toBe(true)
  })

  it('leads a couple without gifts to sharing', async () => {
    openList('halfway')
    await screen.findByText('Looks like you have no gifts yet.')
    expect(screen.getByRole('link', { name: 'Share Your Registry' }).getAttribute('href')).toBe('#share')
  })

  it.each([
    ['the gifts', new Response(null, { status: 500 })],
    ['more than an object', Response.json({ message: 'Sorry' })],
  ])('loads all data anew when the server does not give %s', async (_, reply) => {
    const { sent } = openClassicPage('settled', {
      answer: ({ url }) => (url.endsWith('gifts_data') ? reply.clone() : undefined),
    })
    App.userData.gifts = { list: [], needsRefresh: 1 }
    render(GiftsList)
    await screen.findByText('Emma Lindgren')
    expect([sent('gifts_data').length, sent('appuserdata').length]).toEqual([1, 1])
  })
})

it.each<[Partial<ReceivedGift>, string, string | undefined]>([
  [{ processor: 'STRIPE_BALANCE', product_type: 'EXPERIENCE' }, 'Flex Fund', undefined],
  [{ processor: 'FREE' }, 'Gift Card', undefined],
  [{ processor: 'PAYPAL_CP' }, 'Cash Gift', 'paypal.com/myaccount/transactions/'],
  [{ processor: 'PAYPAL', offline: 1 }, 'Offline', undefined],
  [{ processor: 'PAYPAL', usercreated: 1 }, 'Offline', undefined],
  [{ processor: 'PAYPAL', offline: 1, received: 0 }, 'Pledged', undefined],
  [{ processor: 'WEPAY_CLEAR' }, 'Cash Gift', '#/gifts/bank-activity'],
  [{ processor: 'STRIPE' }, 'Cash Gift', '#/gifts/stripe-bank-activity'],
])('marks %j as "%s", with its activity at %s', (fields, tag, activity) => {
  openClassicPage()
  expect(tagOf(gift(fields))).toBe(tag)
  const address = bankActivityOf(gift(fields))
  expect(activity === undefined ? address : address?.endsWith(activity)).toBe(activity && true)
})

it('shows cards that the balance is too small for in grey, but still opens them', () => {
  openClassicPage()
  const card = gift({ processor: 'BRAINTREE', oneToOne: 1 })
  App.userData.balance.remaining = { wishvale: 4.99, target: 0 }
  expect([isRedeemable(card), looksTooSmall(card)]).toEqual([true, true])
  App.userData.balance.remaining = { wishvale: 0, target: 20 }
  expect(looksTooSmall(card)).toBe(false)
})

it.each(['BALANCE', 'EXPERIENCE', 'TARGET_EXPERIENCE'])(
  'leads from a gift card in a gift of the type %s to the cards that guests have given',
  async (product_type) => {
    openClassicPage()
    const [first] = App.userData.gifts.list
    App.userData.gifts.list = [
      { ...first!, ...gift({ product_type, processor: 'STRIPE_BALANCE', oneToOne: 1 }) },
    ]
    render(GiftsList)
    await userEvent.click(await screen.findByRole('button', { name: 'Redeem Gift Card' }))
    await waitFor(() =>
      expect(openPage).toHaveBeenCalledWith('registry-app', { screen: 'gifts/your-gift-cards' }),
    )
  },
)

it('shows the content of a pledge only after the couple has revealed it', async () => {
  openClassicPage()
  const pledge = App.userData.gifts.list.find(({ giver }) => giver === 'Uncle Henry')!
  const { container, rerender } = render(GiftsListItem, { props: { gift: pledge } })
  const picture = () => container.querySelector('img')?.src
  const covered = picture()
  expect(covered).toContain('default_gift')
  await rerender({ gift: { ...pledge, revealed: 1 } })
  expect(picture()).not.toBe(covered)
})

describe('the totals', () => {
  function openTotals(remaining: ClassicBalance['remaining'], partner = '', totals: unknown[] = [10]) {
    const page = openClassicPage()
    Object.assign(App.userData, { partner })
    App.userData.balance.remaining = remaining
    const [first] = App.userData.gifts.list
    App.userData.gifts.list = totals.map((total) => ({ ...first!, offline: 0, total: total as number }))
    const view = render(GiftStatsHeader)
    const figures = () => [...view.container.querySelectorAll('.wv-figure')].map((one) => one.textContent)
    return { ...page, figures }
  }

  it.each([
    [{ wishvale: 0, target: 0 }, '', ['$99', '$0']],
    [{ wishvale: 0, target: 10.75 }, 'TARGET', ['$99', '$10']],
    [{ wishvale: 12.5, target: 0 }, 'TARGET', ['$99', '$12.50', '$0']],
  ])('show %j of a couple of "%s" as %j', (remaining, partner, expected) => {
    const { figures } = openTotals(remaining, partner, [99.99, '', null])
    expect(figures()).toEqual(expected)
  })

  it('are added in cents, and follow the list', async () => {
    const { figures } = openTotals({ wishvale: 0, target: 0 }, '', [0.1, 0.2, 0.7])
    expect(figures()[0]).toBe('$1')
    App.userData.gifts.list = []
    await waitFor(() => expect(figures()[0]).toBe('$0'))
    expect(screen.getByRole('link', { name: 'Download CSV' }).getAttribute('aria-disabled')).toBe('true')
  })

  it('open the brands at once, or after a code if two-factor sign-in is on', async () => {
    const { service, sent } = openTotals({ wishvale: 0.75, target: 0 })
    const redeem = () => userEvent.click(screen.getByRole('button', { name: 'Redeem' }))
    await redeem()
    expect(openPage).not.toHaveBeenCalled()
    App.userData.balance.remaining.wishvale = 20
    await redeem()
    await waitFor(() => expect(openPage).toHaveBeenCalledTimes(1))
    expect(sent('send-code-to-user')).toHaveLength(0)

    service.couple.user.mfa_method = App.userData.mfaMethod = 'EMAIL'
    const { confirmation } = await import('../../shell/requests/useConfirmation')
    await confirmation.getShortTermFlag()
    await redeem()
    await pasteCode()
    await waitFor(() => expect(openPage).toHaveBeenCalledTimes(2))
    expect(openPage).toHaveBeenLastCalledWith('registry-app', { screen: 'gifts/balance/brands' })
  })
})

describe('a gift that arrives while the page is open', () => {
  const arrive = ({ service }: ReturnType<typeof openClassicPage>) => {
    const [newest] = service.couple.gifts.purchased
    service.couple.gifts.purchased.unshift({ ...newest!, id: 9999, name: 'Night Owl' })
  }

  it('shows when the list is opened again, and when the app is taken up again in the morning', async () => {
    vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] })
    onTestFinished(() => void vi.useRealTimers())
    const page = openClassicPage()
    const { unmount } = render(GiftsList)
    await screen.findByText('Emma Lindgren')
    expect(page.sent('appuserdata')).toEqual([])
    arrive(page)
    vi.setSystemTime(Date.now() + 8 * 3_600_000)
    document.dispatchEvent(new Event('visibilitychange'))
    await screen.findByText('Night Owl')
    unmount()

    page.service.couple.gifts.purchased.shift()
    router.oldHash = ['share']
    onTestFinished(() => void (router.oldHash = ['']))
    render(GiftsList)
    screen.getByText('Night Owl')
    await waitFor(() => expect(screen.queryByText('Night Owl')).toBeNull())
  })
})

it('shows in the morning what has become of a redemption that was still being processed', async () => {
  vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  router.recognizedPath = 'gifts/balance'
  openList()
  await waitFor(() => expect(screen.getAllByText('Processing')).toHaveLength(1))
  vi.setSystemTime(Date.now() + 8 * 3_600_000)
  document.dispatchEvent(new Event('visibilitychange'))
  await waitFor(() => expect(screen.queryByText('Processing')).toBeNull())
})
