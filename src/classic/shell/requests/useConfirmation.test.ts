import { render, screen } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { pasteCode } from '@tests/support/oneTimeCode'
import { useConfirmation } from './useConfirmation'

it('asks for a code on a classic page, and finds out that one was accepted', async () => {
  const { service, connection, sent } = openClassicPage('settled', { userData: { mfaMethod: 'EMAIL' } })
  service.couple.user.mfa_method = 'EMAIL'
  let withCode!: ReturnType<typeof useConfirmation>['withCode']
  render({ setup: () => (({ withCode } = useConfirmation()), () => null) })
  const redeem = vi.fn(async () => 'redeemed')
  const outcome = withCode(redeem)
  await screen.findByLabelText('Digit 1')
  Object.assign(connection, { losesChanges: true, losesLoads: true })
  await pasteCode('123456')
  await screen.findByText(/We could not confirm this code/)
  Object.assign(connection, { losesChanges: false, losesLoads: false })
  window.dispatchEvent(new Event('online'))
  expect(await outcome).toBe('redeemed')
  expect([redeem.mock.calls.length, sent('send-code-to-user').length]).toEqual([1, 1])
})
