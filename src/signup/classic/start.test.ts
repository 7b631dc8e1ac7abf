import userEvent from '@testing-library/user-event'
import { screen } from '@testing-library/vue'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { useLocalService } from '@tests/support/localService'
import { productAnalytics } from '@/platform/tracking/analytics'
import { pageClient } from '@/shell/http'
import { pageAddress } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { startData } from '../startData'
import { renderApp } from './renderApp'
import { startPaymentSetup, startSignup } from './start'

// The mock never calls the `makeRoom` callback, so the starting page isn't unmounted by it.
vi.mock('./renderApp', () => ({ renderApp: vi.fn() }))
const replace = vi.fn()

beforeEach(() => {
  document.body.innerHTML = '<div id="app"></div>'
  // `mockReset` returns the mock itself, so this both clears earlier calls and installs it.
  vi.spyOn(window.location, 'replace').mockImplementation(replace.mockReset())
  vi.spyOn(console, 'error').mockReturnValue()
  vi.mocked(renderApp).mockReset()
  // `WV` is shared by all tests, and data left by one would otherwise serve as the session of the
  // next.
  WV.data = undefined
})

describe('the payment set-up', () => {
  it('uses the session that the registry app has stored, and removes it', () => {
    const startAnalytics = vi.spyOn(productAnalytics, 'start').mockReturnValue()
    localStorage.setItem('appData', JSON.stringify({ user_id: 7, mixpanel_key: 'k' }))
    startPaymentSetup()
    expect(WV.data).toEqual({ user_id: 7, mixpanel_key: 'k' })
    expect(startAnalytics).toHaveBeenCalledWith('k')
    expect(renderApp).toHaveBeenCalledOnce()
    expect(localStorage.getItem('appData')).toBeNull()
  })

  it('opens with any session, because the registry app would only send the couple back', () => {
    // The first entry has no code and is dropped. The second lacks a name, which becomes "", and
    // its fee text "2.9" becomes the number 2.9.
    const currencies = [
      { id: 3 },
      { code: 'GBP', symbol: '£', ppcp_percent_fee: '2.9', ppcp_flat_fee: '0.30' },
    ]
    localStorage.setItem('appData', JSON.stringify({ currencies, countriessupported: 'none', config: null }))
    startPaymentSetup()
    expect(renderApp).toHaveBeenCalledOnce()
    expect(replace).not.toHaveBeenCalled()
    expect(startData()).toMatchObject({
      currencies: [{ code: 'GBP', name: '', ppcp_percent_fee: 2.9 }],
      countriessupported: undefined,
    })
  })

  // The cases are no record, JSON that breaks off, and valid JSON that is not an object.
  it.each([null, '{"user_id":', '"text"'])('lets the registry app decide when it finds %j', (left) => {
    if (left !== null) localStorage.setItem('appData', left)
    startPaymentSetup()
    expect(replace).toHaveBeenCalledExactlyOnceWith(pageAddress('registry-app'))
    expect(renderApp).not.toHaveBeenCalled()
    expect(localStorage.getItem('appData')).toBeNull()
  })
})

describe('the older sign-up page', () => {
  it('starts with the inner record of the reply', async () => {
    useLocalService(pageClient, () => Response.json({ data: { data: { countries: [] } } }))
    startSignup()
    await screen.findByRole('status', { name: 'Loading' })
    await vi.waitFor(() => expect(renderApp).toHaveBeenCalledOnce())
    expect(WV.data).toEqual({ countries: [] })
  })

  // A status of 200 is not enough: an empty body and a currency that is no record fail as well.
  // The first row shows that the service's own message is not displayed.
  it.each([
    [500, '{"message":"Down for a minute"}', 'There was an error loading!'],
    [502, '<h1>Bad gateway</h1>', 'There was an error loading!'],
    [200, '', 'There was an error loading!'],
    [200, '{"data":{"data":{"currencies":[7]}}}', 'There was an error loading!'],
  ])('can be tried again after a reply %i %s', async (status, body, message) => {
    // `shift` hands out the single failure once, so the request after "Reload" no longer gets it.
    const failures = [new Response(body, { status })]
    useLocalService(pageClient, () => failures.shift())
    startSignup()
    await screen.findByText(message)
    expect(renderApp).not.toHaveBeenCalled()
    await userEvent.click(screen.getByRole('button', { name: 'Reload' }))
    await vi.waitFor(() => expect(renderApp).toHaveBeenCalledOnce())
  })
})
