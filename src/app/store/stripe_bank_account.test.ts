import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { replyOf } from '@/shell/failures'
import { useStripeBankAccountStore } from './stripe_bank_account'

it('shows the reason of an error response, without a retry', async () => {
  const { requests } = signIn(() => Response.json({ message: 'Needs 2FA' }, { status: 403 }))
  const error = await useStripeBankAccountStore()
    .load()
    .catch((reason: unknown) => reason)
  expect(replyOf(error)).toEqual({ message: 'Needs 2FA' })
  expect(requests).toHaveLength(1)
})
