import { expect, it, vi } from 'vitest'
import { useLocalService } from '@tests/support/localService'
import { pageGlobal } from '@/platform/pageGlobals'
import { pageClient } from '../http'
import * as pages from '../pages'
import { WV } from '../session/wv'

it('starts push once, when the phone is ready and the user is known, and opens tapped notifications', async () => {
  const openPage = vi.spyOn(pages, 'openPage').mockReturnValue()
  const push = {
    initialize: vi.fn(),
    login: vi.fn(),
    Notifications: { requestPermission: vi.fn(), addEventListener: vi.fn() },
  }
  vi.stubGlobal('cordova', {})
  vi.stubGlobal('plugins', { OneSignal: push })
  const { initPushNotifications } = await import('./pushNotifications')

  const started = Promise.all([initPushNotifications(), initPushNotifications()])
  document.dispatchEvent(new Event('deviceready'))
  await new Promise((resolve) => setTimeout(resolve))
  expect(push.initialize).not.toHaveBeenCalled()
  WV.user_id = 4711
  await started
  expect(push.login).toHaveBeenCalledExactlyOnceWith('4711')

  const [, tap] = push.Notifications.addEventListener.mock.calls[0] as [string, (click: object) => void]
  tap({ notification: {} })
  tap({ notification: { additionalData: { app_url: 'https://www.wishvale.example/our-registry/gifts' } } })
  expect(openPage).toHaveBeenCalledExactlyOnceWith('registry-app', { screen: '/gifts' })
})

it('reports the token that a phone shell hands over', async () => {
  const { acceptPushToken } = await import('./pushNotifications')
  const { requests } = useLocalService(pageClient)
  vi.stubGlobal('device', { platform: 'Android' })
  vi.stubGlobal('WV', undefined)
  acceptPushToken()
  await pageGlobal<{ reportGcmToken(token: string): Promise<void> }>('WV')?.reportGcmToken('a&b')
  expect(WV.gcmToken).toBe('a&b')
  expect(requests).toEqual([
    {
      method: 'POST',
      path: '/users/report-push-notification-token',
      body: 'token=a%26b&platform=android&live=1',
    },
  ])
})
