import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { arrangePayouts, payOut } from '@service/records/money/payouts'
import * as pages from '@/shell/pages'
import { forgetSession } from '@/shell/session/signOut'
import { WV } from '@/shell/session/wv'
import { signIn } from '@tests/support/signIn'
import { withoutKeys } from '@tests/support/withoutKeys'
import { payoutOrders, type PayoutOrder } from '../rules/payoutOrders'
import { useAccountsStore } from './accounts'
import { usePayoutsStore } from './payouts'

const order = (amount: number) =>
  payoutOrders.giftCard({ brand: 'FERNHOTELS', amount, wv_tip_amount: 5, data: {} }, 'Fern Hotels')
const card = order(50)
const HOUR = 3_600_000
const { signal } = new AbortController()
/** Nothing was sent, because this was requested in the meantime. */
const namesOther = (summary: string) => ({
  kind: 'refused',
  error: { message: expect.stringMatching(`^\\${summary}.* was requested in the meantime`) as string },
})

/** The store after a payout screen has opened. */
async function openPayouts() {
  const payouts = usePayoutsStore()
  await payouts.openScreen()
  return payouts
}

beforeEach(
  () =>
    void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] }),
)
afterEach(() => vi.useRealTimers())

it.each([
  [['PENDING', 'PENDING', 'PROCESSED'], 'paid', [0, 1, 3]],
  [['PENDING', 'PENDING', 'PENDING', 'PENDING', 'PENDING'], 'processing', [0, 1, 3, 7, 15]],
  [['PENDING', 'FAILED'], 'failed', [0, 1]],
  [['REFUNDED'], 'failed', [0]],
  [[500, 'PROCESSED'], 'paid', [0, 1]],
  [['PENDING', 500], 'processing', [0, 1]],
])('follows the statuses %j to the end "%s"', async (statuses, kind, seconds) => {
  const start = Date.now()
  const looks: number[] = []
  signIn(({ url }) => {
    if (!url.includes('item-redemptions/')) return undefined
    const status = statuses[looks.push((Date.now() - start) / 1000) - 1]
    return status === 500
      ? new Response('', { status })
      : Response.json({ data: { item_redemption: { status } } })
  })
  const ending = (await openPayouts()).send(card, signal)
  await vi.advanceTimersByTimeAsync(20_000)
  const end = await ending
  expect([end, looks]).toEqual([expect.objectContaining({ kind }), seconds])
})

it('sends one order at a time, and leaves no old balance behind', async () => {
  const { service } = signIn()
  service.couple.payouts.pendingLooks = 0
  const [payouts, accounts] = [await openPayouts(), useAccountsStore()]
  await accounts.load()
  const before = accounts.balanceOf('WISHVALE')
  const ends = await Promise.all([payouts.send(card, signal), payouts.send(card, signal)])
  expect(ends.map((end) => end?.kind)).toEqual(['paid', undefined])
  await vi.waitFor(() => expect(accounts.balanceOf('WISHVALE')).toBe(before - 55))
})

describe('a payout whose page was closed', () => {
  const isPayout = ({ method }: Request) => method === 'POST'
  const closePage = () => setActivePinia(createPinia())

  /**
   * The page is closed after the server has carried out the request (`hasActed`), or before the request has arrived.
   */
  async function leaveMidway(hasActed: boolean) {
    const { service, requests } = signIn((request) => {
      if (!isPayout(request)) return undefined
      return (hasActed ? service.fetch(request) : Promise.resolve()).then(() => new Promise(() => undefined))
    })
    const earlier = service.couple.gifts.redemptions.length
    void (await openPayouts()).send(card, signal)
    await vi.advanceTimersByTimeAsync(10)
    closePage()
    const payouts = usePayoutsStore()
    const second = await payouts.send(card, signal)
    const paid = () => service.couple.gifts.redemptions.length - earlier
    return { payouts, second, paid, sent: () => requests.filter(({ method }) => method === 'POST').length }
  }

  it('is found in the history', async () => {
    const { payouts, second, paid, sent } = await leaveMidway(true)
    expect([second, paid(), sent()]).toEqual([undefined, 1, 1])
    await vi.advanceTimersByTimeAsync(100)
    expect([payouts.isRunning, payouts.note?.kind]).toEqual([false, 'processing'])
  })

  it('blocks other payouts until it surely cannot arrive any more', async () => {
    const { payouts, second, paid } = await leaveMidway(false)
    expect([second, payouts.isChecking]).toEqual([undefined, true])
    await vi.advanceTimersByTimeAsync(110_000)
    expect([payouts.isRunning, payouts.note?.kind]).toEqual([true, 'open'])
    await vi.advanceTimersByTimeAsync(15_000)
    expect([payouts.isRunning, payouts.note?.kind, paid()]).toEqual([false, 'refused', 0])
  })
})

describe.each([true, false])('a payout whose response got lost (the server knows keys: %s)', (knowsKeys) => {
  /** The server is offline after the request, which has arrived or not. `reconnect` makes it answer again. */
  async function payInDoubt(arrives: boolean) {
    let isOffline = false
    const { service } = signIn(async (request) => {
      const pass = async () => (knowsKeys ? service.fetch(request) : withoutKeys(request, service))
      if (request.method !== 'POST') return isOffline ? new Response('', { status: 504 }) : pass()
      isOffline = true
      if (arrives) await pass()
      return new Response('', { status: 504 })
    })
    const before = service.couple.gifts.redemptions.length
    const payouts = await openPayouts()
    const ending = payouts.send(card, signal)
    await vi.advanceTimersByTimeAsync(20_000)
    expect([payouts.isChecking, await payouts.send(order(60), signal)]).toEqual([true, undefined])
    return {
      payouts,
      ending,
      reconnect: () => (isOffline = false),
      paid: () => service.couple.gifts.redemptions.length - before,
    }
  }

  it('ends as paid as soon as the history shows it', async () => {
    const { ending, reconnect, paid } = await payInDoubt(true)
    reconnect()
    await vi.advanceTimersByTimeAsync(20_000)
    expect([await ending, paid()]).toMatchObject([{ kind: 'paid' }, 1])
  })

  it('ends as refused once it surely cannot arrive any more', async () => {
    const { payouts, ending, reconnect, paid } = await payInDoubt(false)
    reconnect()
    await vi.advanceTimersByTimeAsync(90_000)
    expect(payouts.isRunning).toBe(true)
    await vi.advanceTimersByTimeAsync(20_000)
    expect([await ending, payouts.isRunning, paid()]).toMatchObject([{ kind: 'refused' }, false, 0])
  })

  it('does not block others for longer because the clock is set back', async () => {
    const { payouts, reconnect } = await payInDoubt(false)
    vi.setSystemTime(Date.now() - HOUR)
    reconnect()
    await vi.advanceTimersByTimeAsync(100_000)
    expect(payouts.isRunning).toBe(false)
  })

  it('stays unknown if the history cannot be loaded for so long, and is named before the next one', async () => {
    const { payouts, ending, reconnect, paid } = await payInDoubt(true)
    await vi.advanceTimersByTimeAsync(120_000)
    expect([await ending, payouts.isRunning]).toMatchObject([{ kind: 'unknown' }, false])
    payouts.closeNote(card.body.send_key)
    expect(payouts.note).toBeUndefined()
    reconnect()
    expect(await payouts.send(card, signal)).toMatchObject(namesOther('$50.00'))
    expect([payouts.note?.kind, paid()]).toEqual(['processing', 1])
  })

  it('still blocks others after the couple has signed out, and is none of another couple’s business', async () => {
    const { reconnect } = await payInDoubt(true)
    vi.spyOn(pages, 'openPage').mockReturnValue()
    const token = localStorage.getItem('token')!
    const openFor = (user: typeof WV.user_id) => {
      forgetSession()
      localStorage.setItem('token', token)
      WV.user_id = user
      setActivePinia(createPinia())
      return usePayoutsStore()
    }
    const { user_id } = WV
    expect(openFor('4712').note).toBeUndefined()
    const payouts = openFor(user_id)
    expect([payouts.isRunning, await payouts.send(order(60), signal)]).toEqual([true, undefined])
    reconnect()
    await vi.advanceTimersByTimeAsync(20_000)
    expect([payouts.isRunning, payouts.note?.kind]).toEqual([false, 'processing'])
    forgetSession()
    expect({ ...localStorage }).toEqual({})
  })
})

it('blocks nothing if there is no connection when it is sent', async () => {
  const { connection, requests } = signIn()
  const payouts = await openPayouts()
  connection.losesLoads = true
  const ending = payouts.send(card, signal)
  await vi.advanceTimersByTimeAsync(20_000)
  expect([await ending, payouts.isRunning, payouts.note]).toMatchObject([
    { kind: 'refused' },
    false,
    undefined,
  ])
  expect(requests.filter(({ method }) => method === 'POST')).toEqual([])
})

it('is one payout for two tabs, and the other one names it before it sends another', async () => {
  const { service, requests } = signIn((request) =>
    request.method === 'POST'
      ? Promise.resolve(service.fetch(request)).then(() => new Promise(() => undefined))
      : undefined,
  )
  const otherTab = await openPayouts()
  setActivePinia(createPinia())
  void (await openPayouts()).send(card, signal)
  await vi.advanceTimersByTimeAsync(10)
  expect(await otherTab.send(card, signal)).toBeUndefined()
  window.dispatchEvent(new StorageEvent('storage'))
  expect(otherTab.isRunning).toBe(true)
  await vi.advanceTimersByTimeAsync(10_000)
  expect([otherTab.isRunning, otherTab.note?.kind]).toEqual([false, 'processing'])
  const next = otherTab.send(card, signal)
  await vi.advanceTimersByTimeAsync(1_000)
  expect(requests.filter(({ method }) => method === 'POST')).toHaveLength(1)
  expect(await next).toMatchObject(namesOther('$50.00'))
})

it.each([
  [{ error: { title: 'Too much.' } }, false],
  [{ error: {}, message: 'Too much.' }, true],
])('is not paid by the response %j with status 200; only the history can tell: %s', async (reply, isOpen) => {
  signIn(({ method }) => (method === 'POST' ? Response.json(reply) : undefined))
  const payouts = await openPayouts()
  const ending = payouts.send(card, signal)
  await vi.advanceTimersByTimeAsync(1_000)
  expect(payouts.isRunning).toBe(isOpen)
  if (isOpen) await vi.advanceTimersByTimeAsync(125_000)
  expect(await ending).toMatchObject({ kind: 'refused', ...(!isOpen && { error: { reply } }) })
})

describe('with a server that knows no keys', () => {
  const venmo = payoutOrders.massPay(false, {
    reciver_info: 'ana-silva',
    requested_amount: 50,
    fee_amount: 0,
    payout_amount: 50,
    wv_tip_amount: 0,
  })
  const isHistory = ({ url }: Request) => url.endsWith('/item_redemptions')

  /** The server carries out each payout. Its response and the history then go through `answer` and `list`. */
  async function openWithoutKeys() {
    const way = {
      answer: (reply: Response) => reply,
      list: (reply: Response): Response | Promise<Response> => reply,
    }
    const { service } = signIn(async (request) => {
      const reply = await withoutKeys(request, service)
      if (request.method === 'POST') return way.answer(reply)
      return isHistory(request) ? way.list(reply) : reply
    })
    const { couple } = service
    arrangePayouts(couple, { balance: 500, activePayout: false, pendingLooks: 0 })
    const before = couple.gifts.redemptions.length
    const payouts = usePayoutsStore()
    const pay = async (order: PayoutOrder) => {
      const paying = payouts.send(order, signal)
      await vi.advanceTimersByTimeAsync(20_000)
      return (await paying)?.kind
    }
    return { couple, payouts, pay, way, paid: () => couple.gifts.redemptions.length - before }
  }

  it.each(['true', '[]', '', '{}', '{"data":[]}', '{"error":[]}'])(
    'accepts the response %j',
    async (body) => {
      const { pay, payouts, paid, way } = await openWithoutKeys()
      await payouts.openScreen()
      way.answer = () => new Response(body)
      expect([await pay(venmo), await pay(card), await pay(card)]).toEqual(['paid', 'paid', 'paid'])
      expect(paid()).toBe(3)
    },
  )

  it.each([
    ['without keys', (text: string) => text],
    [
      'with numbers as texts and empty keys',
      (text: string) =>
        text
          .replace(/"(id|redemption_value)":(\d+)/g, '"$1":"$2"')
          .replaceAll('"brand"', '"send_key":null,"brand"'),
    ],
  ])('finds a payout whose response got lost in a history %s', async (_, write) => {
    const { pay, payouts, paid, way } = await openWithoutKeys()
    way.list = async (reply) => new Response(write(await reply.text()), reply)
    way.answer = () => new Response('', { status: 504 })
    await payouts.openScreen()
    expect([await pay(card), await pay(venmo), await pay(card)]).toEqual(['paid', 'paid', 'paid'])
    expect(paid()).toBe(3)
  })

  it('finds a payout whose repetition by the browser was refused, with the brand in other letters', async () => {
    const { payouts, pay, paid, way } = await openWithoutKeys()
    await payouts.openScreen()
    way.list = async (reply) =>
      new Response((await reply.text()).replaceAll('FERNHOTELS', 'FernHotels'), reply)
    way.answer = () => Response.json({ message: 'Another request was made.' }, { status: 422 })
    expect([await pay(card), paid()]).toEqual(['paid', 1])
    way.answer = (reply) => reply
    expect([await pay(card), paid()]).toEqual(['paid', 2])
  })

  it('names the partner’s equal payout before it sends anything', async () => {
    const { couple, pay, payouts, paid } = await openWithoutKeys()
    await payouts.openScreen()
    payOut(couple, { brand: 'FERNHOTELS', redemption_value: 50, status: 'PROCESSED' })
    expect([await payouts.send(card, signal), paid()]).toMatchObject([namesOther('$50.00'), 1])
    expect([await pay(card), paid()]).toEqual(['paid', 2])
  })

  it.each([
    [404, 'paid', 1],
    [403, 'refused', 0],
    [500, 'refused', 0],
  ])('with the status %d for the history, a payout ends as %s', async (status, kind, count) => {
    const { pay, payouts, paid, way } = await openWithoutKeys()
    way.list = () => new Response('', { status })
    await Promise.allSettled([payouts.openScreen(), vi.advanceTimersByTimeAsync(20_000)])
    expect([await pay(venmo), paid()]).toEqual([kind, count])
  })
})
