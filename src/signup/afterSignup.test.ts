/*
 * Checks that a couple who has signed up is sent on after Back or a reload, and that a fresh visit
 * forgets the earlier sign-up.
 */
import { expect, it, vi } from 'vitest'
import { redirectNewCouple } from './afterSignup'
import { SignupDataStore } from './signupData'

it.each([
  ['back_forward', true],
  ['reload', true],
  ['navigate', false],
])('leads a couple that has signed up on after a "%s": %s', (type, isLeaving) => {
  vi.spyOn(window.location, 'replace').mockReturnValue()
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue([{ type }] as never)
  SignupDataStore.reset()
  // The second call shows that redirecting does not use up the remembered sign-up.
  expect([redirectNewCouple(), redirectNewCouple()]).toEqual([isLeaving, isLeaving])
  // The sign-up was opened again, so reloading it does not redirect.
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue([{ type: 'reload' }] as never)
  expect(redirectNewCouple()).toBe(isLeaving)
})
