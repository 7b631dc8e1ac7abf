import { expect, it } from 'vitest'
import { signIn } from '@tests/signIn'
import { useStripeBankActivityStore } from './stripe_bank_activity'

it('turns the pages of the deposit report both ways', async () => {
  signIn()
  const report = useStripeBankActivityStore()
  const ends = () => [report.hasPrevious, report.hasNext]
  await report.load()
  const newest = report.transactions
  expect(ends()).toEqual([false, true])
  await report.loadNext()
  expect(ends()).toEqual([true, true])
  await report.loadNext()
  expect(ends()).toEqual([true, false])
  await report.loadPrevious()
  await report.loadPrevious()
  expect(ends()).toEqual([false, true])
  expect(report.transactions).toEqual(newest)
})

it('shows a new visit the newest page, although an older one is still on its way', async () => {
  let answer: (reply: Response) => void = () => {}
  const late = new Promise<Response>((resolve) => (answer = resolve))
  signIn(({ url }) => (url.includes('next=') ? late : undefined))
  const report = useStripeBankActivityStore()
  await report.load()
  const newest = report.transactions
  const older = report.loadNext()
  await report.load()
  answer(Response.json({ data: { bank_activity: { transactions: [], has_more: false } } }))
  await older
  expect(report).toMatchObject({ transactions: newest, hasPrevious: false, hasNext: true })
})
