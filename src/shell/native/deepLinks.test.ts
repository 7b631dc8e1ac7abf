import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import * as pages from '../pages'
import { handleDeepLink } from './deepLinks'

const host = 'https://www.wishvale.example'
let openPage: MockInstance

beforeEach(() => {
  openPage = vi.spyOn(pages, 'openPage').mockReturnValue()
})

it.each([
  ['/our-registry/edit/payments?from=mail#top', 'registry-app', '/edit/payments'],
  ['/our-registry/', 'registry-app', '/'],
  ['/OurRegistry?screenhash=edit/regitems', 'classic-pages', 'edit/regitems'],
  ['/OurRegistry?screenhash=#share/url', 'classic-pages', 'share/url'],
  ['/OurRegistry#share/url', 'classic-pages', 'share/url'],
])('opens %s in the app', (path, page, screen) => {
  handleDeepLink(host + path)
  expect(openPage).toHaveBeenCalledExactlyOnceWith(page, { screen })
})

it.each(['/our-registry', '/OurRegistry', '/ourregistry?screenhash=gifts', '/users/settings', '/'])(
  'stays where it is for %s',
  (path) => {
    handleDeepLink(host + path)
    expect(openPage).not.toHaveBeenCalled()
  },
)

it.each([
  [
    '/users/settings/payments/paypal-cp/onboard-return?a=1&b=1&b=2',
    'paypalCpOnboardReturn',
    { a: '1', b: '2' },
  ],
  ['/users/settings/payments/stripe/activated', 'stripeOnboardReturn', {}],
])('notifies the payment settings of %s', (path, name, params) => {
  const listener = vi.fn()
  document.body.addEventListener(name, listener, { once: true })
  handleDeepLink(host + path)
  expect(listener).toHaveBeenCalledWith(expect.objectContaining({ detail: { params } }))
  expect(openPage).not.toHaveBeenCalled()
})

it('handles invalid URLs', () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  handleDeepLink('edit/payments')
  expect(log.mock.calls[0]).toMatchObject(['Invalid deep link URL:', 'edit/payments', expect.any(Error)])
})
