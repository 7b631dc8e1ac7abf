import { expect, it } from 'vitest'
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
