import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { usePaypalCpSettingsStore } from './paypal_cp_settings'

it('sees an account once it has been linked', async () => {
  const { service } = signIn()
  const paypal = usePaypalCpSettingsStore()
  await paypal.load()
  expect(paypal.hasMerchantId).toBe(false)
  service.couple.settings.paypal = { merchant_id: 'M1', email: 'ana@example.com' }
  await paypal.load()
  expect(paypal).toMatchObject({ hasMerchantId: true, email: 'ana@example.com' })
})
