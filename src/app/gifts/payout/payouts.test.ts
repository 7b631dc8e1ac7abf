import userEvent from '@testing-library/user-event'
import { fireEvent, screen, waitFor, within } from '@testing-library/vue'
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { payOut } from '@service/records/money/payouts'
import { setUpTwoFactor } from '@service/records/twoFactor'
import { takeReason } from '@/shell/turnedAway'
import { pasteCode } from '@tests/support/oneTimeCode'
import { button, isMoneyRequest, openPayoutScreen, text } from '@tests/support/areas/payoutScreen'
import { UNCONFIRMED } from './payoutTexts'

const field = (label: string) => screen.findByLabelText<HTMLInputElement>(label)

/** All ways to withdraw money. `fill` returns the button that sends the request. */
const ways = [
  {
    name: 'a gift card',
    path: '/gifts/balance/brands/fernhotels',
    done: /one step away/,
    async fill() {
      await fireEvent.update(await field('Choose Amount'), '50')
      return button('REDEEM')
    },
  },
  {
    name: 'a gift that is a card',
    path: '/gifts/gift-card-redeem/8105',
    done: /one step away/,
    fill: () => button('REDEEM'),
  },
  {
    name: 'PayPal',
    path: '/mass-pay-redeem/PAYPAL-REDEEM',
    done: 'Request Submitted',
    async fill() {
      await fireEvent.update(await field('PayPal E-mail'), 'ana@example.com')
      await fireEvent.update(await field('Requested Amount'), '50')
      await userEvent.click(await button('Redeem'))
      return button('Confirm')
    },
  },
  {
    name: 'a prepaid card',
    path: '/wishvale-debit-card-redeem',
    done: 'Request Submitted',
    async fill() {
      await fireEvent.update(await field('Requested Amount'), '50')
      await userEvent.click(await button('Redeem'))
      const statements = await screen.findByRole<HTMLInputElement>('checkbox')
      if (!statements.checked) await userEvent.click(statements)
      return button('Confirm')
    },
  },
  {
    name: 'a tip',
    path: '/wishvale-gives-redeem/WISHVALE-GIVES',
    done: 'Tip Submitted',
    async fill() {
      await fireEvent.update(await field('Choose Amount'), '50')
      return button('Tip')
    },
  },
]

const isHistory = ({ url }: Request) => url.endsWith('/item_redemptions')
const lastRequest = () => screen.findByRole('status', { name: 'Your last request' })
const said = (alerts: string[]) => alerts.join(' ') + document.body.textContent

describe.each(ways)('$name', ({ path, fill, done }) => {
  it('pays once for two presses, and sends the same again after a code', async () => {
    const { couple, paid, moneyRequests, sendKeys } = await openPayoutScreen(path)
    const send = await fill()
    setUpTwoFactor(couple, { confirmed: false })
    send.click()
    send.click()
    await pasteCode()
    await text(done)

    expect(paid()).toMatchObject([{ redemption_value: 50 }])
    const [refused, ...repeated] = moneyRequests()
    expect([repeated, new Set(sendKeys()).size]).toEqual([[refused], 1])
    expect(screen.queryByRole('status', { name: 'Your last request' })).toBeNull()
  })

  it('sends no payout and shows no message when the code dialog is closed', async () => {
    const { couple, paid, alerts } = await openPayoutScreen(path)
    const send = await fill()
    setUpTwoFactor(couple, { confirmed: false })
    send.click()
    await field('Digit 1')
    await userEvent.keyboard('{Escape}')
    await waitFor(() => expect(document.querySelector('.content[inert], [role=dialog]')).toBeNull())
    expect([paid(), alerts]).toEqual([[], []])
  })

  it.each([
    ['lost', () => Promise.reject(new TypeError('Failed to fetch'))],
    ['a gateway’s', () => new Response('', { status: 504 })],
    ['a fault', () => Response.json({ message: 'Server Error' }, { status: 500 })],
    ['a web page', () => new Response('<!doctype html><p>Welcome to the hotel')],
    ['lost, without keys', () => new Response('', { status: 504 }), false],
  ])('finds in the history that it has paid when the answer is %s', async (_, lost, knowsKeys = true) => {
    const { paid, alerts, moneyRequests } = await openPayoutScreen(path, {
      knowsKeys,
      answer: (request, pass) => (isMoneyRequest(request) ? pass().then(lost) : undefined),
    })
    ;(await fill()).click()
    await text(done)
    expect([alerts, screen.queryByRole('status', { name: 'Your last request' })]).toEqual([[], null])
    expect([paid().length, moneyRequests().length]).toEqual([1, 1])
  })

  it('blocks other requests until the history tells what became of it, then shows the result', async () => {
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
    onTestFinished(() => void vi.useRealTimers())
    let isDown = false
    const { paid, alerts, moneyRequests, leftFor } = await openPayoutScreen(path, {
      pendingLooks: 1,
      answer(request, pass) {
        if (isMoneyRequest(request)) {
          isDown = true
          return pass().then(() => new Response('', { status: 504 }))
        }
        return isDown && isHistory(request) ? new Response('', { status: 500 }) : undefined
      },
    })
    ;(await fill()).click()
    within(await lastRequest()).getByText(
      /could not confirm your request yet.* by \d+:\d\d [AP]M at the latest/,
    )
    expect(document.querySelector('.content')).toHaveProperty('inert', true)
    isDown = false
    await vi.waitFor(() => {
      vi.advanceTimersByTime(5000)
      screen.getByText(done)
    }, 5000)
    expect([alerts, leftFor]).toEqual([[], []])
    expect([alerts, screen.queryByRole('status', { name: 'Your last request' })]).toEqual([[], null])
    expect([paid().length, moneyRequests().length]).toEqual([1, 1])
  })

  it('names a payout that was made elsewhere in the meantime before it sends anything', async () => {
    const { couple, moneyRequests, alerts } = await openPayoutScreen(path)
    const send = await fill()
    payOut(couple, { brand: 'CEDARCLAY', redemption_value: 20, status: 'PROCESSED' })
    send.click()
    await waitFor(() =>
      expect(said(alerts)).toContain('$20.00 to Cedar & Clay was requested in the meantime'),
    )
    expect(moneyRequests()).toEqual([])

    screen.queryByRole('button', { name: 'Close' })?.click()
    ;(await fill()).click()
    await text(done)
    expect(moneyRequests().length).toBe(1)
  })

  it('sends nothing while the history cannot be loaded, and says so', async () => {
    let isDown = false
    const { moneyRequests, alerts } = await openPayoutScreen(path, {
      answer: (request) => (isDown && isHistory(request) ? new Response('', { status: 500 }) : undefined),
    })
    const send = await fill()
    isDown = true
    send.click()
    await waitFor(() => expect(said(alerts)).toMatch(/please try again/i))
    expect([moneyRequests(), screen.queryByRole('status', { name: 'Your last request' })]).toEqual([[], null])

    isDown = false
    screen.queryByRole('button', { name: 'Close' })?.click()
    ;(await fill()).click()
    await text(done)
    expect(moneyRequests().length).toBe(1)
  })

  it('reports an error response as rejected', async () => {
    const { paid, alerts } = await openPayoutScreen(path, {
      answer: (request) => (isMoneyRequest(request) ? Response.json({}, { status: 422 }) : undefined),
    })
    ;(await fill()).click()
    await waitFor(() => expect(said(alerts)).toMatch(/please try again/i))
    expect(said(alerts)).not.toContain(UNCONFIRMED)
    expect(paid()).toEqual([])
  })

  it('cannot send another request if it is opened again meanwhile, and then shows the result', async () => {
    let release: (() => void) | undefined
    const { router, paid } = await openPayoutScreen(path, {
      answer: (request, pass) =>
        isMoneyRequest(request) ? new Promise<void>((resolve) => (release = resolve)).then(pass) : undefined,
    })
    ;(await fill()).click()
    await waitFor(() => expect(release).toBeDefined())
    await router.push('/test')
    await router.push(path)
    await text(/still on its way/)
    const send = await button(/^(redeem|tip)$/i)
    expect(send.closest('.content')).toHaveProperty('inert', true)

    release?.()
    await text(/Your request was submitted|Your order is being processed/)
    if (!path.includes('gift-card-redeem')) await text(/^\$450/)
    expect(paid().length).toBe(1)
  })

  it('shows on any other screen that it was rejected', async () => {
    let release: (() => void) | undefined
    const { router } = await openPayoutScreen(path, {
      answer: (request) =>
        isMoneyRequest(request)
          ? new Promise((resolve) => (release = () => resolve(Response.json({}, { status: 422 }))))
          : undefined,
    })
    ;(await fill()).click()
    await waitFor(() => expect(release).toBeDefined())
    await router.push('/test')
    release?.()
    within(await screen.findByRole('alert')).getByText(
      /^\$50\.00 to .*: Your request was not carried out\. You can try again\.$/,
    )
    await userEvent.click(await button('Dismiss'))
    expect(screen.queryByRole('alert')).toBeNull()
  })
})

describe.each(ways.slice(2))('the gate before $name', ({ path }) => {
  it.each([
    [{ fraud_status: 'FRAUD' }, 'account'],
    [{ mfa_method: null }, 'two-factor'],
  ])('redirects a couple with %j, and the next page explains why', async (user, reason) => {
    const { leftFor, asked } = await openPayoutScreen(path, {
      change: (couple) => Object.assign(couple.user, user),
    })
    await waitFor(() => expect(leftFor).toEqual(['classic-pages.html#gifts']))
    expect([asked('/get-'), takeReason()]).toEqual([0, reason])
  })

  it.each([500, 429])(
    'stays and loads again after a %i, and redirects if the server refuses',
    async (failure) => {
      let status = failure
      const { leftFor } = await openPayoutScreen(path, {
        answer: ({ url }) => (/\/get-/.test(url) ? new Response('', { status }) : undefined),
      })
      const reload = await button('Reload')
      expect(leftFor).toEqual([])
      status = 403
      reload.click()
      await waitFor(() => expect(leftFor).toEqual(['classic-pages.html#gifts']))
      expect(takeReason()).toBe('unavailable')
    },
  )

  it('asks for another code before the payout, even if the load needed one', async () => {
    const { moneyRequests } = await openPayoutScreen(path, {
      change: (couple) => setUpTwoFactor(couple, { confirmed: false }),
    })
    await field('Digit 1')
    await pasteCode()
    await text('$500.00')
    expect(moneyRequests()).toEqual([])
  })
})

describe.each(ways.filter(({ path }) => !path.includes('gift-card-redeem')))(
  'the amount for $name',
  ({ path }) => {
    it.each(['', '10,5', '12.50', '4', '1501'])('sends nothing for "%s"', async (typed) => {
      const { moneyRequests } = await openPayoutScreen(path, { balance: 3000 })
      await fireEvent.update(await screen.findByLabelText(/Amount$/), typed)
      const receiver = screen.queryByLabelText('PayPal E-mail')
      if (receiver) await fireEvent.update(receiver, 'ana@example.com')
      await userEvent.click(await button(/^(redeem|tip)$/i))
      expect([screen.queryByRole('dialog'), moneyRequests()]).toEqual([null, []])
      expect(document.body.textContent).not.toContain('NaN')
    })

    it('says why cents are refused, and does not cut them off', async () => {
      const { moneyRequests } = await openPayoutScreen(path, { balance: 3000 })
      const amount = await screen.findByLabelText(/Amount$/)
      await userEvent.clear(amount)
      await userEvent.type(amount, '704.50')
      await text(/Please enter a whole dollar amount/)
      await userEvent.click(await button(/^(redeem|tip)$/i))
      expect([screen.queryByRole('dialog'), moneyRequests()]).toEqual([null, []])
    })
  },
)

it.each(['/mass-pay-redeem/PAYPAL-REDEEM', '/wishvale-debit-card-redeem'])(
  'is open on %s if the server sends its flags as "0"',
  async (path) => {
    const off = { lifetime_reached: '0', has_active_payout_request: '0', daily_max_reached: '0' }
    await openPayoutScreen(path, {
      async answer({ url }, pass) {
        const reply = await pass()
        if (!url.includes('/get-the-')) return reply
        const { data } = (await reply.json()) as { data: object }
        return Response.json({ data: { ...data, ...off } })
      },
    })
    expect((await button('Redeem')).disabled).toBe(false)
  },
)
