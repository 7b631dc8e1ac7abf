/*
 * Checks that a missing account yields a balance of 0 while an existing one keeps its amount.
 */
import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useAccountsStore } from './accounts'

it('reads an account that the couple lacks as empty', async () => {
  signIn()
  const store = useAccountsStore()
  await store.load()
  expect([store.balanceOf('WISHVALE') > 0, store.balanceOf('TARGET')]).toEqual([true, 0])
})
