import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { arrangePayouts, payOut } from '@service/records/money/payouts'
import type { PurchasedGift } from '@/shell/records/gifts'
import { signIn } from '@tests/support/signIn'
import { withoutKeys } from '@tests/support/withoutKeys'
import type { PayoutNote } from './shared/payoutNotes'
import { payoutOrders, type PayoutOrder } from '../rules/payoutOrders'
import { useAccountsStore } from './accounts'
import { usePayoutsStore } from './payouts'

const order = (amount: number) =>
  payoutOrders.giftCard({ brand: 'FERNHOTELS', amount, wv_tip_amount: 5, data: {} }, 'Fern Hotels')
const card = order(50)
const visit = { signal: new AbortController().signal }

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
  const ending = (await openPayouts()).send(card, visit)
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
  const ends = await Promise.all([payouts.send(card, visit), payouts.send(card, visit)])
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
    void (await openPayouts()).send(card, visit)
    await vi.advanceTimersByTimeAsync(10)
    closePage()
    const payouts = usePayoutsStore()
    const second = await payouts.send(card, visit)
    const paid = () => service.couple.gifts.redemptions.length - earlier
    return { payouts, second, paid, sent: () => requests.filter(({ method }) => method === 'POST').length }
  }

  it('is found in the history, and followed to its end', async () => {
    const { payouts, second, paid, sent } = await leaveMidway(true)
    expect([second, paid(), sent()]).toEqual([undefined, 1, 1])
    await vi.advanceTimersByTimeAsync(100)
    expect([payouts.isRunning, payouts.notes[0]?.kind]).toEqual([false, 'processing'])
    await payouts.followNotes()
    expect(payouts.notes[0]?.kind).toBe('paid')
  })

  it('blocks other payouts until its time is up, and then has an unknown outcome until the result is known', async () => {
    const { payouts, second, paid } = await leaveMidway(false)
    expect([second, payouts.isRunning]).toEqual([undefined, true])
    await vi.advanceTimersByTimeAsync(35_000)
    expect([payouts.isRunning, payouts.notes[0]?.kind]).toEqual([false, 'unknown'])
    await vi.advanceTimersByTimeAsync(90_000)
    await payouts.followNotes()
    expect([payouts.notes[0]?.kind, paid()]).toEqual(['refused', 0])
  })
})

describe('a payout in doubt', () => {
  /**
   * The connection breaks when the server has carried out the payout: its response and the history get lost. Or it
   * breaks before the request has arrived.
   */
  async function payInDoubt(arrives = true) {
    let isOffline = false
    const { service, requests } = signIn(async (request) => {
      if (isFirst && request.method === 'POST') {
        if (arrives) await service.fetch(request)
        isOffline = true
      }
      return isOffline ? new Response('', { status: 504 }) : undefined
    })
    let isFirst = true
    const before = service.couple.gifts.redemptions.length
    const payouts = await openPayouts()
    const pay = async (order = card) => {
      const paying = payouts.send(order, visit)
      await vi.advanceTimersByTimeAsync(20_000)
      return (await paying)?.kind
    }
    expect(await pay()).toBe('unknown')
    isFirst = isOffline = false
    const keys = () => requests.flatMap(({ body }) => /"send_key":"([^"]+)/.exec(body)?.[1] ?? [])
    return { service, payouts, pay, keys, paid: () => service.couple.gifts.redemptions.length - before }
  }

  it.each([
    ['stands there', () => undefined],
    ['was closed', () => usePayoutsStore().notes.forEach((note) => usePayoutsStore().closeNote(note))],
  ])('is sent under its old key again while its note %s, because it may still arrive', async (_, act) => {
    const { pay, paid, keys, payouts } = await payInDoubt(false)
    act()
    expect([await pay(order(50)), paid(), payouts.notes]).toEqual(['paid', 1, []])
    expect([keys().length, new Set(keys()).size]).toEqual([2, 1])
    expect([await pay(order(50)), paid()]).toEqual(['paid', 2])
  })

  it('is not sent again if the history shows it', async () => {
    const { pay, paid, keys, payouts } = await payInDoubt()
    expect([await pay(order(50)), paid(), keys().length, payouts.notes]).toEqual(['paid', 1, 1, []])
  })

  it('comes back from a closed note with what the history says', async () => {
    const { payouts } = await payInDoubt()
    for (const note of payouts.notes) payouts.closeNote(note)
    expect(payouts.notes).toMatchObject([{ kind: 'unknown', isClosed: true }])
    await payouts.followNotes()
    expect(payouts.notes).toMatchObject([{ kind: 'processing', isClosed: false }])
  })

  it('is waited for no longer once its note says that it is being processed, and is closed', async () => {
    const { service, payouts } = await payInDoubt()
    service.couple.payouts.outcome = 'PENDING'
    const known = payouts.whenSettled(card)
    await payouts.followNotes()
    payouts.closeNote(payouts.notes[0]!)
    expect(await known).toMatchObject({ kind: 'processing', isClosed: true })
  })

  it.each([
    ['stands there', () => undefined],
    ['was closed again', (note: PayoutNote) => usePayoutsStore().closeNote(note)],
  ])(
    'settles while the couple is about to press again: the press pays nothing new if its note %s',
    async (_, act) => {
      const { payouts, pay, paid } = await payInDoubt()
      await payouts.followNotes()
      expect(payouts.notes[0]?.kind).toBe('processing')
      act(payouts.notes[0]!)
      expect([await pay(order(50)), paid()]).toEqual(['paid', 1])
      expect([await pay(order(50)), paid()]).toEqual(['paid', 2])
    },
  )

  it('is no longer open for a screen that was opened after its outcome was known', async () => {
    const { payouts, pay, paid } = await payInDoubt()
    await payouts.followNotes()
    await payouts.openScreen()
    expect([await pay(order(50)), paid()]).toEqual([undefined, 1])
    expect([await pay(order(50)), paid()]).toEqual(['paid', 2])
  })

  it.each([
    ['with the press', async () => undefined],
    ['just before the press', () => usePayoutsStore().followNotes()],
  ])('settles %s on another amount, which is not sent until it is pressed again', async (_, settle) => {
    const { pay, paid, payouts } = await payInDoubt()
    await settle()
    expect([await pay(order(60)), paid()]).toEqual([undefined, 1])
    expect(payouts.notes).toMatchObject([
      { summary: '$50.00 to Fern Hotels', kind: 'processing', isRepeated: true },
    ])
    expect([await pay(order(60)), paid()]).toEqual(['paid', 2])
  })

  it('keeps its note when another payout is rejected', async () => {
    const { pay, payouts } = await payInDoubt(false)
    expect([await pay(order(5)), await pay(order(5))]).toEqual([undefined, 'refused'])
    expect(payouts.notes.map(({ kind, summary }) => [kind, summary])).toEqual([
      ['unknown', '$50.00 to Fern Hotels'],
    ])
  })

  it('stops another amount once as long as it may still arrive, also if its note was closed', async () => {
    const { pay, paid, payouts, service } = await payInDoubt(false)
    for (const note of payouts.notes) payouts.closeNote(note)
    expect([await pay(order(60)), paid()]).toEqual([undefined, 0])
    expect(payouts.notes).toMatchObject([{ kind: 'unknown', isRepeated: true, isClosed: false }])
    expect([await pay(order(60)), await pay(order(70)), paid()]).toEqual(['paid', 'paid', 2])
    const [{ send_key } = { send_key: '' }] = payouts.notes
    payOut(service.couple, { brand: 'FERNHOTELS', redemption_value: 50, send_key })
    await payouts.followNotes()
    expect(payouts.notes).toMatchObject([{ kind: 'processing', isRepeated: false, isClosed: false }])
  })

  it('stops nothing once it cannot arrive any more', async () => {
    const { pay, paid } = await payInDoubt(false)
    await vi.advanceTimersByTimeAsync(120_000)
    expect([await pay(order(60)), paid()]).toEqual(['paid', 1])
  })
})

it('is one payout for two tabs, and both know of it', async () => {
  signIn(({ method }) => (method === 'POST' ? new Promise(() => undefined) : undefined))
  const otherTab = await openPayouts()
  setActivePinia(createPinia())
  void (await openPayouts()).send(card, visit)
  await vi.advanceTimersByTimeAsync(10)
  expect(await otherTab.send(card, visit)).toBeUndefined()
  window.dispatchEvent(new StorageEvent('storage'))
  expect([otherTab.isRunning, otherTab.notes[0]?.kind]).toEqual([true, 'sending'])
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
  const lost = () => new Response('', { status: 504 })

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
      const paying = payouts.send(order, visit)
      await vi.advanceTimersByTimeAsync(20_000)
      return (await paying)?.kind
    }
    return { couple, payouts, pay, way, paid: () => couple.gifts.redemptions.length - before }
  }

  it.each(['true', '[]', '', '{}', '{"data":[]}'])('accepts the response %j', async (body) => {
    const { pay, payouts, paid, way } = await openWithoutKeys()
    await payouts.openScreen()
    way.answer = () => new Response(body)
    expect([await pay(venmo), await pay(card), await pay(card)]).toEqual(['paid', 'paid', 'paid'])
    expect([payouts.notes, payouts.otherPayouts, paid()]).toEqual([[], [], 3])
  })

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
    const list = async (reply: Response) => new Response(write(await reply.text()), reply)
    way.list = list
    await payouts.openScreen()
    way.answer = () => {
      way.list = lost
      return lost()
    }
    for (const order of [card, venmo]) {
      const before = paid()
      expect([await pay(order), paid()]).toEqual(['unknown', before + 1])
      way.list = list
      expect([await pay(order), paid(), payouts.notes]).toEqual(['paid', before + 1, []])
    }
    way.answer = (reply) => reply
    expect([await pay(card), paid()]).toEqual(['paid', 3])
  })

  it('stays submitted on other screens if neither the response nor the history has an id', async () => {
    const { payouts, way } = await openWithoutKeys()
    await payouts.openScreen()
    way.answer = () => {
      way.list = lost
      return new Response('{}')
    }
    void payouts.send(venmo, { signal: AbortSignal.abort() })
    await vi.advanceTimersByTimeAsync(300_000)
    await Promise.all([payouts.followNotes(), vi.advanceTimersByTimeAsync(20_000)])
    expect(payouts.notes).toMatchObject([{ kind: 'paid', id: 0 }])
  })

  it('is not taken for an equal one in doubt, also after the page was closed', async () => {
    const { couple, payouts, pay, paid, way } = await openWithoutKeys()
    const other = payoutOrders.giftCard(
      { brand: 'FERNHOTELS', amount: 50, wv_tip_amount: 0, data: {} },
      'Fern Hotels',
    )
    await payouts.openScreen()
    way.answer = () => {
      // The request has never arrived.
      couple.gifts.redemptions.shift()
      return lost()
    }
    expect([await pay(card), paid()]).toEqual(['unknown', 0])
    way.answer = (reply) => reply
    expect([await pay(other), await pay(other), paid()]).toEqual([undefined, 'paid', 1])
    setActivePinia(createPinia())
    await usePayoutsStore().followNotes()
    expect(usePayoutsStore().notes).toMatchObject([{ kind: 'unknown' }])
  })

  it('stops the same amount once as long as the first request may still arrive', async () => {
    const { couple, payouts, pay, paid, way } = await openWithoutKeys()
    await payouts.openScreen()
    way.answer = () => {
      couple.gifts.redemptions.shift()
      return lost()
    }
    expect([await pay(card), await pay(card), paid()]).toEqual(['unknown', undefined, 0])
    way.answer = (reply) => reply
    expect([await pay(card), paid(), payouts.notes]).toEqual(['paid', 1, []])
  })

  it('does not stop the second attempt at a gift that the server redeems only once', async () => {
    const { couple, payouts, pay, paid, way } = await openWithoutKeys()
    const gift = couple.gifts.purchased.find((one) => one.is_for_1to1_redemption)!
    const redeemGift = payoutOrders.oneGift(gift as unknown as PurchasedGift)
    await payouts.openScreen()
    way.answer = () => {
      couple.gifts.redemptions.shift()
      gift.is_for_1to1_redemption = true
      return lost()
    }
    expect([await pay(redeemGift), paid()]).toEqual(['unknown', 0])
    way.answer = (reply) => reply
    expect([await pay(redeemGift), paid()]).toEqual(['paid', 1])
  })

  it('finds a payout whose repetition by the browser was refused, with the brand in other letters', async () => {
    const { payouts, pay, paid, way } = await openWithoutKeys()
    await payouts.openScreen()
    way.list = async (reply) =>
      new Response((await reply.text()).replaceAll('FERNHOTELS', 'FernHotels'), reply)
    way.answer = () => Response.json({ message: 'Another request was made.' }, { status: 422 })
    expect([await pay(card), paid()]).toEqual(['paid', 1])
    way.answer = (reply) => reply
    expect([await pay(card), paid(), payouts.otherPayouts]).toEqual(['paid', 2, []])
  })

  it('tells the partner’s equal payout from an own one in doubt', async () => {
    const { couple, pay, payouts, paid, way } = await openWithoutKeys()
    await payouts.openScreen()
    const payElsewhere = () =>
      payOut(couple, { brand: 'FERNHOTELS', redemption_value: 50, status: 'PROCESSED' })
    payElsewhere()
    expect([await pay(card), payouts.otherPayouts.length, paid()]).toEqual([undefined, 1, 1])
    way.answer = () => {
      way.list = lost
      return lost()
    }
    expect([await pay(card), paid()]).toEqual(['unknown', 2])
    payElsewhere()
    way.list = (reply) => reply
    expect([await pay(card), payouts.otherPayouts.length, paid()]).toEqual([undefined, 1, 3])
    expect([await pay(card), paid()]).toEqual(['paid', 3])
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
