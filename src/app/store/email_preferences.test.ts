/*
 * Checks that the switches are read by meaning and not by type, and that a toggle refused by the
 * server changes nothing in the store.
 */
import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { RefusedError } from '@/shell/failures'
import { useEmailPreferencesStore } from './email_preferences'

it('reads switches that are sent as strings, and changes them only after the server has saved them', async () => {
  const { service } = signIn()
  const saved = service.couple.classic.email_preferences
  const [kind = ''] = Object.keys(saved)
  // As a non-empty string, '0' would be true in a plain truth test, yet it has to read as off.
  Object.assign(saved, { [kind]: '0' })
  const preferences = useEmailPreferencesStore()
  await preferences.load()
  expect(preferences.isOn(kind)).toBe(false)

  await preferences.toggleField(kind, true)
  await expect(preferences.toggleField('unknown', true)).rejects.toThrow(RefusedError)
  expect([preferences.isOn(kind), preferences.isOn('unknown')]).toEqual([true, false])
  expect(saved).toMatchObject({ [kind]: 1 })
})
