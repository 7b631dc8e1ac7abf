import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { payoutOrders } from '../rules/payoutOrders'
import { useAccountsStore } from './accounts'
import { usePayoutsStore } from './payouts'

const card = payoutOrders.giftCard(
  { brand: 'FERNHOTELS', amount: 50, wv_tip_amount: 5, data: {} },
  'Fern Hotels',
)
const stays = new AbortController().signal

beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] }))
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
  const ending = usePayoutsStore().send(card, stays)
  await vi.advanceTimersByTimeAsync(20_000)
  const end = await ending
  expect([end, looks]).toEqual([expect.objectContaining({ kind }), seconds])
})

it('sends one order at a time, and leaves no old balance behind', async () => {
  const { service } = signIn()
  service.couple.payouts.pendingLooks = 0
  const [payouts, accounts] = [usePayoutsStore(), useAccountsStore()]
  await accounts.load()
  const before = accounts.balanceOf('WISHVALE')
  const ends = await Promise.all([payouts.send(card, stays), payouts.send(card, stays)])
  expect(ends.map((end) => end?.kind)).toEqual(['paid', undefined])
  await vi.waitFor(() => expect(accounts.balanceOf('WISHVALE')).toBe(before - 55))
})

it('keeps a new page waiting for the request that the last one left behind', async () => {
  signIn(() => new Promise(() => undefined))
  void usePayoutsStore().send(card, stays)
  setActivePinia(createPinia())
  const payouts = usePayoutsStore()
  expect(await payouts.send(card, stays)).toBeUndefined()
  await vi.advanceTimersByTimeAsync(30_000)
  expect([payouts.isRunning, payouts.note?.kind]).toEqual([false, 'unknown'])
})
