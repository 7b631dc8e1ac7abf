/*
 * Checks the pairing of country and currency for bank deposits with the test service's list,
 * including a missing currency.
 */
import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useCountriesSupportedStore } from './countriessupported'

it('offers bank deposits only in the currency of the country', async () => {
  signIn()
  const store = useCountriesSupportedStore()
  await store.load()
  expect(store.isStripeSupported('GB', 'GBP')).toBe(true)
  expect(store.isStripeSupported('GB', 'USD')).toBe(false)
  expect(store.isStripeSupported('JP', null)).toBe(false)
})
