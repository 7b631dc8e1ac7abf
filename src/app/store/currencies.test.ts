/*
 * Checks the symbol lookups of the loaded currencies, and separately how the guard reads
 * incomplete or oddly typed entries.
 */
import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { listOf, readAs } from '@/shell/guards/shape'
import { isCurrency } from '@/shell/records/payments'
import { useCurrenciesStore } from './currencies'

it('finds symbols by code and by id', async () => {
  signIn()
  const store = useCurrenciesStore()
  await store.load()
  expect([store.getSymbolByCode('GBP'), store.getSymbolById(1)]).toEqual(['£', '$'])
  expect(store.getCurrencyByCode('XXX')).toBeUndefined()
})

// The entry without a code is dropped, while one with only a code gets empty texts. The percentage
// '2.90' becomes the number 2.9 and 'none' becomes null, but the flat fee stays text.
it('needs nothing but the code, and shows fees as they are sent', () => {
  const odd = [
    {
      code: 'GBP',
      symbol: '£',
      ppcp_percent_fee: '2.90',
      ppcp_flat_fee: '0.30 + VAT',
      stripe_percent_fee: 'none',
    },
    { code: 'XAF' },
    { id: '900012' },
  ]
  expect(readAs(odd, listOf(isCurrency), 'currencies')).toEqual([
    {
      ...{ id: null, code: 'GBP', name: '', symbol: '£' },
      ...{ ppcp_percent_fee: 2.9, ppcp_flat_fee: '0.30 + VAT', stripe_percent_fee: null },
    },
    { id: null, code: 'XAF', name: '', symbol: '' },
  ])
})
