import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import type { PayoutNote } from './shared/payoutNotes'
import { payoutOrders } from '../rules/payoutOrders'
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

  it('keeps its note when another payout is rejected', async () => {
    const { pay, payouts } = await payInDoubt()
    expect(await pay(order(5))).toBe('refused')
    expect(payouts.notes.map(({ kind, summary }) => [kind, summary])).toEqual([
      ['unknown', '$50.00 to Fern Hotels'],
    ])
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
