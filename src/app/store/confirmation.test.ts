/*
 * Tests the step-up confirmation for a couple that gets its codes by email: when a code is needed,
 * and which response counts if two overlap.
 */
import { expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { RefusedError } from '@/shell/failures'
import { useUserStore } from './user'
import { useConfirmationStore } from './confirmation'

/**
 * The method is set on the service before the user store loads, because the confirmation store
 * reads it from there.
 */
async function withTwoFactor(answer?: Parameters<typeof signIn>[0]) {
  const { service } = signIn(answer)
  service.couple.user.mfa_method = 'EMAIL'
  await useUserStore().load()
  return useConfirmationStore()
}

it('needs a code until one is accepted, and sends no other while that holds', async () => {
  const confirmation = await withTwoFactor()
  expect(await confirmation.sendCode()).toBe('sent')
  await expect(confirmation.checkCode('000000')).rejects.toThrow(RefusedError)
  expect(confirmation.needConfirmation()).toBe(true)

  // The test service accepts this code and refuses the one above.
  await confirmation.checkCode('123456')
  expect([confirmation.needConfirmation(), await confirmation.sendCode()]).toEqual([false, 'confirmed'])
})

it('ignores the response to an older request', async () => {
  let answerLate!: (reply: Response) => void
  const late = new Promise<Response>((resolve) => (answerLate = resolve))
  let lookups = 0
  // The first lookup hangs until `answerLate` is called; later ones succeed at once. The refusal
  // thus arrives last, and must not undo the newer confirmation.
  const confirmation = await withTwoFactor(({ url }) => {
    if (url.endsWith('/confirmation')) return ++lookups === 1 ? late : Response.json({ message: 600 })
  })
  const first = confirmation.getShortTermFlag()
  await vi.waitFor(() => expect(lookups).toBe(1))
  await confirmation.getShortTermFlag()
  answerLate(Response.json({ message: 'Needs 2FA' }, { status: 403 }))
  await first
  expect(confirmation.needConfirmation()).toBe(false)
})
