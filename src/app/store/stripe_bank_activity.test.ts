import { expect, it } from 'vitest'
import { BANK_DEPOSIT } from '@service/records/money/gifts'
import { signIn } from '@tests/support/signIn'
import { useStripeBankActivityStore } from './stripe_bank_activity'

it('turns the pages of the deposit report both ways', async () => {
  signIn(undefined, 'years')
  const report = useStripeBankActivityStore()
  const ends = () => [report.hasPrevious, report.hasNext]
  await report.load()
  const newest = report.transactions
  expect(ends()).toEqual([false, true])
  await report.loadNext()
  expect(ends()).toEqual([true, true])
  await report.loadNext()
  await report.loadPrevious()
  expect(ends()).toEqual([true, true])
  await report.loadPrevious()
  expect(ends()).toEqual([false, true])
  expect(report.transactions).toEqual(newest)
})

it('shows a new visit the newest page, although an older one is still on its way', async () => {
  let answer: (reply: Response) => void = () => {}
  const late = new Promise<Response>((resolve) => (answer = resolve))
  signIn(({ url }) => (url.includes('next=') ? late : undefined), 'years')
  const report = useStripeBankActivityStore()
  await report.load()
  const newest = report.transactions
  const older = report.loadNext()
  await report.load()
  answer(Response.json({ data: { bank_activity: { transactions: [], has_more: false } } }))
  await older
  expect(report).toMatchObject({ transactions: newest, hasPrevious: false, hasNext: true })
})

it('reports every gift once over the years, and all money but the newest has moved on', async () => {
  const { service } = signIn(undefined, 'years')
  const report = useStripeBankActivityStore()
  await report.load()
  const all = [...report.transactions]
  while (report.hasNext) {
    await report.loadNext()
    all.push(...report.transactions)
  }
  const gifts = service.couple.gifts.purchased.filter(({ payment }) => payment === BANK_DEPOSIT)
  const payments = all.filter(({ type }) => type === 'payment')
  const sum = (some: typeof all) => some.reduce((total, { net }) => total + net!, 0)
  expect(new Set(all.map(({ id }) => id)).size).toBe(all.length)
  expect(payments.map((one) => one.source_transaction?.metadata?.message_from)).toEqual(
    gifts.map(({ name }) => name),
  )
  expect(sum(all)).toBe(sum(payments.slice(0, 2)))
})
