import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { RefusedError } from '@/shell/failures'
import { useUserStore } from './user'
import { useTwoFactorStore } from './two_factor'

it('activates a method only after its code, and treats `false` in a response as a wrong code', async () => {
  signIn()
  const twoFactor = useTwoFactorStore()
  await twoFactor.requestMethod('EMAIL')
  await expect(twoFactor.confirmMethod('000000', 'EMAIL')).rejects.toThrow(RefusedError)
  await expect(twoFactor.setMethod('EMAIL')).rejects.toThrow(RefusedError)
  expect(useUserStore().mfa_method).toBeFalsy()

  await twoFactor.confirmMethod('123456', 'EMAIL')
  await twoFactor.setMethod('EMAIL')
  expect(useUserStore().mfa_method).toBe('EMAIL')
})

it('treats a wrong code as wrong, even if no attribute tells that a method is pending', async () => {
  signIn(({ url }) => (url.endsWith('/submit-code') ? Response.json(false) : undefined))
  await expect(useTwoFactorStore().submitCode('000000')).rejects.toThrow(RefusedError)
})

it.each([
  ['made', null, 'fulfilled'],
  ['not made', 'EMAIL', 'rejected'],
] as const)(
  'lets the user’s record decide when the answer to a change that was %s is lost',
  async (_, after, status) => {
    const { service } = signIn(({ method }) => {
      if (method !== 'POST') return
      service.couple.user.mfa_method = after
      return new Response('', { status: 504 })
    })
    service.couple.user.mfa_method = 'EMAIL'
    await useUserStore().load()
    expect(await Promise.allSettled([useTwoFactorStore().disable()])).toMatchObject([{ status }])
    expect(useUserStore().mfa_method).toBe(after)
  },
)
