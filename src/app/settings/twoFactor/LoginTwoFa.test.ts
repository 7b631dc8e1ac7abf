import { screen, waitFor } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { typeCode } from '@tests/support/oneTimeCode'
import { showTile } from '@tests/support/tile'
import * as pages from '@/shell/pages'
import { enterRegistry } from './enterRegistry'
import LoginTwoFa from './LoginTwoFa.vue'
import Pending2FA from './Pending2FA.vue'

vi.mock('./enterRegistry')

it('continues with an accepted code whose response got lost, but not with a wrong one', async () => {
  const { service, connection, sent } = await showTile(LoginTwoFa)
  service.reset({ challenge: 'EMAIL' })
  await typeCode('000000')
  await screen.findByText('Invalid code')
  expect(enterRegistry).not.toHaveBeenCalled()

  connection.losesChanges = true
  await typeCode('123456')
  screen.getByRole('button', { name: 'Continue' }).click()
  await waitFor(() => expect(enterRegistry).toHaveBeenCalledOnce())
  expect(sent('login/tfa')).toBe(2)
})

it.each([
  ['a log-in', LoginTwoFa],
  ['a sign-up', Pending2FA],
])(
  'after %s, the phone’s Back button leads to the start page, so that another couple can log in',
  async (_, page) => {
    const replacePage = vi.spyOn(pages, 'replacePage').mockReset().mockReturnValue()
    await showTile(page)
    document.dispatchEvent(new Event('backbutton'))
    expect(replacePage).toHaveBeenCalledExactlyOnceWith('index', expect.anything())
  },
)
