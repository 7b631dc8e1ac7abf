import { fireEvent, screen, waitFor } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { setUpTwoFactor } from '@service/records/twoFactor'
import { typeCode } from '@tests/support/oneTimeCode'
import { showTile } from '@tests/support/tile'
import { enterRegistry } from './enterRegistry'
import Pending2FA from './Pending2FA.vue'

vi.mock('./enterRegistry')

async function open() {
  const view = await showTile(Pending2FA, { change: (couple) => setUpTwoFactor(couple, { pending: 'SMS' }) })
  await screen.findByText('(831) 555 0142')
  return view
}
const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }))

it('can send the code by e-mail instead', async () => {
  const { service, sent } = await open()
  await press('Send code to my e-mail instead')
  await screen.findByText('ana@example.com')
  expect(screen.queryByRole('button', { name: /Edit phone|e-mail instead/ })).toBeNull()

  await fireEvent.update(screen.getByLabelText('Digit 6'), '6')
  await typeCode('12345')
  await waitFor(() => expect(enterRegistry).toHaveBeenCalledOnce())
  expect([service.couple.user.mfa_method, sent('submit-code')]).toEqual(['EMAIL', 1])
})

it('saves a corrected phone number, and no number that is none', async () => {
  const { service, sent } = await open()
  await press('Edit phone.')
  for (const [typed, complaint] of [
    ['+999 123', 'Please pick a country from dropdown'],
    ['+44 74', 'Please enter a valid phone number.'],
  ] as const) {
    await fireEvent.update(screen.getByLabelText('Phone number'), typed)
    await press('Save')
    await screen.findByText(complaint)
  }
  expect(sent('update-phone')).toBe(0)

  await fireEvent.update(screen.getByLabelText('Phone number'), '+44 7400 123456')
  await press('Save')
  await screen.findByText('(740) 012 3456')
  expect(service.couple.settings.phone).toMatchObject({ phone_number: '7400123456', country_code: '44' })
})

it('continues by itself with an accepted code whose response and reload got lost', async () => {
  vi.mocked(enterRegistry).mockClear()
  const { service, connection, sent } = await open()
  Object.assign(connection, { losesChanges: true, losesLoads: true })
  await typeCode('123456')
  await screen.findByText(/We could not confirm this code/)
  expect(service.couple.user.mfa_method).toBe('SMS')
  Object.assign(connection, { losesChanges: false, losesLoads: false })
  window.dispatchEvent(new Event('online'))
  await waitFor(() => expect(enterRegistry).toHaveBeenCalledOnce())
  expect(sent('submit-code')).toBe(1)
})

it('says that a new code may have been sent, and by which way', async () => {
  const { connection } = await open()
  connection.losesChanges = true
  await press('Resend Code')
  await screen.findByText(/We could not confirm that a new code was sent/)
  connection.losesLoads = true
  await press('Send code to my e-mail instead')
  await screen.findByText(/We could not confirm that a new code was sent/)
  connection.losesLoads = false
  window.dispatchEvent(new Event('online'))
  await screen.findByText('ana@example.com')
})
