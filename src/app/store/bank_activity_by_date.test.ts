/*
 * Tests how the store pages back through bank activity: windows join without gaps, are fetched
 * once, can be retried, and never mix accounts. The `years` data gives the couple a history long
 * enough for several windows and two accounts.
 */
import { expect, it } from 'vitest'
import { WEPAY } from '@service/records/money/gifts'
import { signIn } from '@tests/support/signIn'
import { useBankActivityByDateStore } from './bank_activity_by_date'

it('keeps every window it has fetched', async () => {
  const { requests } = signIn(undefined, 'years')
  const activity = useBankActivityByDateStore()
  await activity.load()
  // Page 2 needs the start of page 1, so asking for it loads page 1 on the way. With the newest
  // page from `load`, that makes three requests; the later calls for page 1 and `ensure` add none.
  const [first, third] = await Promise.all([activity.loadByIndex(0), activity.loadByIndex(2)])
  const second = await activity.loadByIndex(1)
  await activity.ensure()
  expect(requests).toHaveLength(3)
  expect([second.end_date, third.end_date]).toEqual([first.start_date - 1, second.start_date - 1])
  const times = first.transactions.map(({ create_time }) => create_time)
  expect(times).toEqual([...times].sort((one, other) => other - one))
})

// A rejected window must not remain among those underway, or the second call would get the same
// failure back.
it('asks again for a window that failed', async () => {
  let isDown = false
  signIn(() => (isDown ? new Response(null, { status: 404 }) : undefined), 'years')
  const activity = useBankActivityByDateStore()
  await activity.load()
  isDown = true
  await expect(activity.loadByIndex(1)).rejects.toMatchObject({ status: 404 })
  isDown = false
  await expect(activity.loadByIndex(1)).resolves.toHaveProperty('transactions')
})

// The older window of account 71 is held back until account 70 has been selected. Its caller still
// gets a page, but the list keeps just the one window of account 70.
it("leaves a late window of one account out of another account's", async () => {
  let answer: (reply: Response) => void = () => {}
  const late = new Promise<Response>((resolve) => (answer = resolve))
  signIn(({ url }) => (url.endsWith('clear_id=71') ? late : undefined), 'years')
  const activity = useBankActivityByDateStore()
  await activity.load()
  const older = activity.loadByIndex(1)
  await activity.loadNewAccount(70)
  answer(Response.json({ data: { bank_activity: { transactions: [], start_date: 1, end_date: 2 } } }))
  await older
  expect(activity.selectedAccount?.id).toBe(70)
  expect(activity.bank_activity).toHaveLength(1)
})

it('reports every gift once over the years, and leaves nothing in either account', async () => {
  const { service } = signIn(undefined, 'years')
  const activity = useBankActivityByDateStore()
  await activity.load()
  const paid: number[] = []
  for (const { id, created_at_timestamp } of activity.accounts) {
    await activity.loadNewAccount(id)
    // The loop has no body: its condition loads window after window until one starts at or before
    // the account's creation.
    for (let index = 0; (await activity.loadByIndex(index)).start_date > created_at_timestamp; index++);
    const all = activity.bank_activity.flatMap(({ transactions }) => transactions)
    // Payments in and payouts cancel out, so the net amounts over an account's whole life add up
    // to 0.
    expect(all.reduce((sum, { net_amount }) => sum + net_amount!, 0)).toBe(0)
    paid.push(...all.filter(({ type }) => type === 'merchant_payment').map((one) => one.gross_amount! / 100))
  }
  const gifts = service.couple.gifts.purchased.filter(({ payment }) => payment === WEPAY)
  expect(paid.length).toBeGreaterThan(20)
  // Comparing whole lists, not sums, reveals a gift that is missing, repeated or out of order.
  // Gross amounts are in cents, item prices in dollars.
  expect(paid).toEqual(gifts.map(({ itemprice }) => itemprice))
})
