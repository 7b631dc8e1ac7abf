import { expect, it, vi } from 'vitest'
import { useLocalService } from '@tests/support/localService'
import { apiClient } from './apiClient'

it.each([
  ['/users/resources/faqs', true],
  ['users/resources/faqs', true],
  ['https://elsewhere.example/faqs', false],
  ['//elsewhere.example/faqs', false],
])('a request to %s carries the token: %s', async (url, isSent) => {
  let token: string | null = null
  useLocalService(apiClient, (request) => {
    token = request.headers.get('authorization')
    return Response.json({})
  })
  await apiClient.get(url)
  expect(token !== null).toBe(isSent)
})

it('sends what a guest has typed with a new CSRF token if that of the page has expired, without a reload', async () => {
  const reload = vi.spyOn(window.location, 'reload').mockReturnValue()
  vi.stubGlobal('WV', { isApp: false, preview_status: false })
  document.head.innerHTML = '<meta name="csrf-token" content="expired">'
  vi.resetModules()
  const { apiClient: guestClient } = await import('./apiClient')
  const { pageClient } = await import('@/shell/http')
  const { ask } = await import('./changes')
  useLocalService([guestClient, pageClient], ({ method, headers }) => {
    if (method === 'GET') return new Response('<meta name="csrf-token" content="new">')
    return Response.json('signed', { status: headers.get('X-CSRF-TOKEN') === 'new' ? 200 : 419 })
  })
  expect(await ask('/resources/update-guestbook', { method: 'post' })).toBe('signed')
  expect(reload).not.toHaveBeenCalled()
})
