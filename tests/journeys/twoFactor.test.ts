import { expect } from 'vitest'
import { journey, logIn } from '@tests/browser/journey'

journey('a couple with two-factor sign-in gets in with its code', async ({ phone, expectedErrors }) => {
  expectedErrors.push('422', 'RefusedError')
  await phone.request.post('/local-service/reset', { data: { challenge: 'EMAIL' } })
  await logIn(phone)
  await phone.getByText('a*a@example.com').waitFor()
  // Without the code, the app opens on the start page again, where others can log in.
  await logIn(phone)
  await phone.getByText('a*a@example.com').waitFor()
  await phone.getByLabel('Digit 1').click()
  await phone.keyboard.type('000000')
  await phone.getByText('Invalid code').waitFor()

  // The first box has the focus again, and each new digit replaces a rejected one.
  await phone.keyboard.type('123456')
  const [check] = await Promise.all([phone.waitForRequest('**/login/tfa'), phone.keyboard.press('Enter')])
  expect(check.postDataJSON()).toEqual({ code: '123456' })
  await phone.waitForURL(/#\/dashboard/)
})
