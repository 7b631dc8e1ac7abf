/*
 * Saves contact details against the test service and checks both the store itself and the phone
 * store, which shows the same number.
 */
import { expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { RefusedError } from '@/shell/failures'
import { usePhoneStore } from './phone'
import { useContactInfoStore } from './contact_info'

const change = {
  personal_email: 'annabel@example.com',
  personal_phone: '2079460018',
  personal_phone_country_code: '44',
  personal_phone_can_receive_sms: '1',
} as const

it('keeps its data after an error response, and reloads the phone store after a save', async () => {
  signIn()
  const [contact, phone] = [useContactInfoStore(), usePhoneStore()]
  await Promise.all([contact.load(), phone.load()])
  // The service refuses this number. The state is changed only after a successful save, so the old
  // address must remain.
  await expect(contact.save({ ...change, personal_phone: '1' })).rejects.toThrow(RefusedError)
  expect(contact.email).toBe('ana@example.com')

  await contact.save(change)
  expect(contact.email).toBe('annabel@example.com')
  // `save` does not wait for the refresh of the phone store, hence the polling.
  await vi.waitFor(() => expect(phone).toMatchObject({ phone_number: '2079460018', country_code: '44' }))
})
