/*
 * Checks that a failed claim is reported to the caller and not repeated, whether the server breaks
 * down or answers without a code.
 */
import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useDashDealsStore } from './dash_deals'

it.each([
  ['a fault of the server', () => new Response('', { status: 500 })],
  ['a reply without a code', () => Response.json({ data: {} })],
])('asks for a personal code once only, also after %s', async (_, answer) => {
  const { requests } = signIn(answer)
  await expect(useDashDealsStore().claimCode(1)).rejects.toThrow()
  expect(requests).toHaveLength(1)
})
