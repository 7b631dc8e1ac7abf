import { beforeEach, describe, expect, it, vi } from 'vitest'
import { useLocalService } from '@tests/localService'
import { productAnalytics } from '@/platform/analytics'
import { pageClient } from '@/shell/http'
import { pageAddress } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { renderApp } from './renderApp'
import { startPaymentSetup, startSignup } from './start'

vi.mock('./renderApp', () => ({ renderApp: vi.fn() }))
const alert = vi.fn()
const assign = vi.fn()

beforeEach(() => {
  vi.stubGlobal('alert', alert.mockReset())
  vi.spyOn(window.location, 'assign').mockImplementation(assign.mockReset())
  vi.spyOn(console, 'error').mockReturnValue()
  vi.mocked(renderApp).mockReset()
  WV.data = undefined
})

function expectToLeave(message: string) {
  expect(alert).toHaveBeenCalledExactlyOnceWith(message)
  expect(assign).toHaveBeenCalledExactlyOnceWith(pageAddress('index'))
  expect(renderApp).not.toHaveBeenCalled()
}

describe('the payment set-up', () => {
  it('takes over the session that the registry app left, and removes it', async () => {
    const startAnalytics = vi.spyOn(productAnalytics, 'start').mockReturnValue()
    localStorage.setItem('appData', JSON.stringify({ user_id: 7, mixpanel_key: 'k' }))
    await startPaymentSetup()
    expect(WV.data).toEqual({ user_id: 7, mixpanel_key: 'k' })
    expect(startAnalytics).toHaveBeenCalledWith('k')
    expect(renderApp).toHaveBeenCalledOnce()
    expect(localStorage.getItem('appData')).toBeNull()
  })

  it.each([null, '{"user_id":', '"text"'])('leaves for the start page when it finds %j', async (left) => {
    if (left !== null) localStorage.setItem('appData', left)
    await startPaymentSetup()
    expectToLeave('We’re sorry, there was an error. Please try again or contact us.')
    expect(localStorage.getItem('appData')).toBeNull()
  })
})

describe('the older sign-up page', () => {
  it('starts with the inner record of the reply', async () => {
    useLocalService(pageClient, () => Response.json({ data: { data: { countries: [] } } }))
    await startSignup()
    expect(WV.data).toEqual({ countries: [] })
    expect(renderApp).toHaveBeenCalledOnce()
  })

  it.each([
    ['Down', 500, '{"error":{"message":"Down"}}'],
    ['Unexpected error', 500, '<h1>Bad gateway</h1>'],
    ['No response', 502, ''],
    ['No response', 200, ''],
    ['Malformed response', 200, '{"data":{}}'],
  ])('says "%s" for a reply %i %s', async (message, status, body) => {
    useLocalService(pageClient, () => new Response(body, { status }))
    await startSignup()
    expectToLeave(message)
  })
})
