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

it('does not reload the page of a guest whose CSRF token has expired', async () => {
  const reload = vi.spyOn(window.location, 'reload').mockReturnValue()
  vi.stubGlobal('WV', { isApp: false, preview_status: false })
  vi.resetModules()
  const { apiClient: guestClient } = await import('./apiClient')
  useLocalService(guestClient, () => new Response('', { status: 419 }))
  await expect(guestClient.post('/resources/update-guestbook')).rejects.toMatchObject({ status: 419 })
  expect(reload).not.toHaveBeenCalled()
})
