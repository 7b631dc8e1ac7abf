import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useDetailStore } from './detail'

it('keeps drafts and published places apart, and empties what a later reply leaves out', async () => {
  const { service } = signIn()
  const detail = useDetailStore()
  Object.assign(service.couple.detail, { ccity: 'Lagos', draft_ccity: 'Faro', rname: 'Old Mill' })
  await detail.load()
  expect([detail.ceremony.city, detail.draft_ceremony.city]).toEqual(['Lagos', 'Faro'])
  expect(detail.reception.name).toBe('Old Mill')
  expect(detail.draft_reception.name).not.toBe('Old Mill')

  const reply: Partial<typeof service.couple.detail> = service.couple.detail
  delete reply.rname
  delete reply.date_coming_soon
  await detail.load()
  expect(detail.reception.name).toBeNull()
  expect(detail.date_coming_soon).toBeNull()
})

it.each([
  ['Coming Soon', false],
  ['Azores', true],
  [null, false],
])('counts the destination %s as set: %s', (destination, isSet) => {
  const detail = useDetailStore()
  detail.destination = destination
  expect(detail.honeymoonDestination).toBe(isSet)
})
