/*
 * Compares what `useCouple` returns from the session with what it returns once the stores are
 * filled, using a service that the tests can change.
 */
import { afterEach, expect, it } from 'vitest'
import { changeNames } from '@service/records/facts'
import { signIn } from '@tests/support/signIn'
import { WV } from '@/shell/session/wv'
import { useSiteStore } from '../store/site'
import { useSiteModulesStore } from '../store/site_modules'
import { useCouple } from './useCouple'

afterEach(() => void Object.assign(WV, { registrant_names: undefined, currency: undefined }))

it('returns the start data only until the stores have loaded, and the names as plain text', async () => {
  const { service } = signIn(undefined, 'pounds')
  Object.assign(WV, { registrant_names: ['Ana', ''], currency: '$' })
  const couple = useCouple()
  // The empty second name is dropped, so no "&" follows "Ana". `_ts` is the lowest of the four
  // stores, here 0.
  expect([couple.names, couple.money(1500, 0), couple.date, couple._ts]).toEqual(['Ana', '$1,500', '', 0])

  changeNames(service.couple, [{ fname: ' <b>Annabel' }, { fname: 'Ben' }])
  await couple.ensure()
  expect([couple.names, couple.money(1500, 0)]).toEqual(['<b>Annabel & Ben', '£1,500'])
  expect(couple.date).toBe(service.couple.detail.date)
  expect(couple.place).toContain(service.couple.detail.ccity)
})

it('shows the new date once it is saved on the website', async () => {
  signIn()
  const couple = useCouple()
  // The site store is not among those that `couple.load` loads, yet its `event_date` comes before
  // the date in the detail store.
  await Promise.all([couple.load(), useSiteStore().load()])
  await useSiteModulesStore().saveDate({ date: '2031-05-17' })
  expect(couple.date).toBe('2031-05-17')
})
