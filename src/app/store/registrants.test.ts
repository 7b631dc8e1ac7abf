import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { RefusedError } from '@/shell/failures'
import { useRegistrantsStore } from './registrants'

const ben = { fname: 'Ben', mname: '', lname: 'Ode', type: 'groom' }

it('stores the trimmed names only after the server has accepted them', async () => {
  const { service } = signIn()
  const store = useRegistrantsStore()
  await store.load()
  await expect(store.saveNames([{ ...ben, fname: ' ' }, ben])).rejects.toThrow(RefusedError)
  expect(store.registrants[0]?.fname).toBe('Ana')

  await store.saveNames([{ ...ben, fname: ' Annabel ' }, ben])
  for (const { registrants } of [store, service.couple.settings])
    expect(registrants[0]?.fname).toBe('Annabel')
})
