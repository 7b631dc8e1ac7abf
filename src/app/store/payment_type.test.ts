import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { WrongAnswerError } from '@/shell/guards/shape'
import { usePaymentTypeStore } from './payment_type'

it('keeps its data when a response lacks the currency', async () => {
  const { service } = signIn()
  const payment = usePaymentTypeStore()
  await payment.load()
  Object.assign(service.couple.settings.payment_type, { currencycode: null, online_payment_type: null })
  await expect(payment.load()).rejects.toThrow(WrongAnswerError)
  expect(payment).toMatchObject({ isBalance: true, isOffline: true, paymentReady: true, currencycode: 'USD' })
})

it('uses odd settings, as long as the currency is known', async () => {
  const { service } = signIn()
  const odd = {
    countrycode: null,
    usecash: 'yes',
    usecheck: '0',
    useother: 2,
    paypalverified: [],
    othertitle: 7,
  }
  Object.assign(service.couple.settings.payment_type, odd)
  const payment = usePaymentTypeStore()
  await payment.load()
  expect(payment).toMatchObject({
    ...{ countrycode: '', currencycode: 'USD', othertitle: '7' },
    ...{ usecash: true, usecheck: false, useother: true, paypalverified: false },
  })
})
