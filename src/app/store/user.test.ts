import { expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useUserStore } from './user'

const answering = (data: object) => signIn(() => Response.json({ data }))

it('reads the website flag as a number, so that "0" is not set', async () => {
  answering({ user: { id: 7, use_site: '0' } })
  await useUserStore().load()
  expect(useUserStore().use_site).toBe(0)
})

it('stores the links of a response without an account, and stays unloaded', async () => {
  answering({ rsvp_url: '/rsvp/ana' })
  const user = useUserStore()
  await user.load()
  expect([user.rsvp_url, user._ts]).toEqual(['/rsvp/ana', 0])
})

it('turns two-factor sign-in off if the server then omits its method', async () => {
  const accounts = [{ id: 7, mfa_method: 'SMS', hide: 1 }, { id: 7 }]
  signIn(() => Response.json({ data: { user: accounts.shift() } }))
  const user = useUserStore()
  await user.load()
  await user.load()
  expect(user).toMatchObject({ mfa_method: null, hide: false })
})

it.each([
  [95, false],
  [97, true],
  [null, false],
])('enables withdrawals for an account that is %s hours old: %s', (hours, isReady) => {
  const user = useUserStore()
  user.created_at = hours === null ? null : new Date(Date.now() - hours * 3_600_000).toISOString()
  expect(user.readyToRedeem).toBe(isReady)
})

it('enables withdrawals for an account that has become old enough while the app was in the background', () => {
  const user = useUserStore()
  user.created_at = new Date().toISOString()
  expect(user.readyToRedeem).toBe(false)
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 97 * 3_600_000)
  document.dispatchEvent(new Event('visibilitychange'))
  expect(user.readyToRedeem).toBe(true)
})
