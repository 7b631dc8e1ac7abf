import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { RefusedError } from '@/shell/failures'
import { usePhoneStore } from './phone'

it('shows a new number only once the server has taken it', async () => {
  const { service } = signIn()
  const phone = usePhoneStore()
  await phone.load()
  await expect(phone.updatePhone('12', '44')).rejects.toThrow(RefusedError)
  expect(phone).toMatchObject(service.couple.settings.phone)

  await phone.updatePhone('2079460018', '44')
  expect(phone).toMatchObject({ phone_number: '2079460018', country_code: '44' })
})
