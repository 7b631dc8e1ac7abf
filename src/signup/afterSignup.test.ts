import { expect, it, vi } from 'vitest'
import { leadNewCoupleOn } from './afterSignup'
import { SignupDataStore } from './signupData'

it.each([
  ['back_forward', true],
  ['reload', true],
  ['navigate', false],
])('leads a couple that has signed up on after a "%s": %s', (type, isLeaving) => {
  vi.spyOn(window.location, 'replace').mockReturnValue()
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue([{ type }] as never)
  SignupDataStore.reset()
  expect([leadNewCoupleOn(), leadNewCoupleOn()]).toEqual([isLeaving, isLeaving])
  // The sign-up was opened again, so reloading it does not redirect.
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue([{ type: 'reload' }] as never)
  expect(leadNewCoupleOn()).toBe(isLeaving)
})
