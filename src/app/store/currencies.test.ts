import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useCurrenciesStore } from './currencies'

it('finds symbols by code and by id', async () => {
  signIn()
  const store = useCurrenciesStore()
  await store.load()
  expect([store.getSymbolByCode('GBP'), store.getSymbolById(1)]).toEqual(['£', '$'])
  expect(store.getCurrencyByCode('XXX')).toBeUndefined()
})
