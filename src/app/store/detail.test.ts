/*
 * Checks how the flat details of a wedding are split into published and draft places, what missing
 * fields turn into, and how saving a place behaves when a reload or the save itself fails.
 */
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

  // The same object that the service answers with, typed as partial so that its fields can be
  // deleted before the second load.
  const reply: Partial<typeof service.couple.detail> = service.couple.detail
  delete reply.rname
  delete reply.date_coming_soon
  await detail.load()
  expect(detail.reception.name).toBeNull()
  expect(detail.date_coming_soon).toBe(false)
})

it('starts the draft of a place from the published one if there is none', async () => {
  const { service } = signIn()
  const { detail } = service.couple
  for (const field of Object.keys(detail))
    if (field.startsWith('draft_c')) Object.assign(detail, { [field]: null })
  const store = useDetailStore()
  await store.load()
  expect(store.draft_ceremony).toEqual(store.ceremony)
  // Two empty places would be equal as well, so the city proves that something was copied.
  expect(store.draft_ceremony.city).toBe('Monterey')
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

it('shows a saved place although the details cannot be reloaded', async () => {
  const { connection } = signIn()
  const detail = useDetailStore()
  await detail.load()
  // From here on loads fail, so the reload at the end of `savePlace` cannot supply the new place.
  // The store has to show what was sent, without rejecting.
  connection.losesLoads = true
  const address = { address1: '1 Dock Street', address2: null, postalCode: '93921' }
  await detail.savePlace('ceremony', {
    name: 'The Pier',
    countryCode: 'US',
    city: 'Carmel',
    province: 'CA',
    ...address,
  })
  expect(detail.draft_ceremony).toMatchObject({ name: 'The Pier', city: 'Carmel', countryid: 'US' })
})

it('does not treat a place as saved if a server error prevented the new region', async () => {
  signIn(({ method }) => (method === 'GET' ? undefined : new Response(null, { status: 500 })))
  const detail = useDetailStore()
  await detail.load()
  const { name, line1, line2, city, zip, countryid } = detail.draft_ceremony
  const address = { name, address1: line1, address2: line2, city, postalCode: zip, countryCode: countryid }
  // Apart from the region, the address repeats the current draft. Only by comparing the region's
  // name can the store tell that nothing was saved. Otherwise the matching fields would pass the
  // failed request off as a success.
  const saving = detail.savePlace('ceremony', { ...address, province: 'OR' }, 'Oregon')
  await expect(saving).rejects.toMatchObject({ status: 500 })
})
