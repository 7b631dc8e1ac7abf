import { inspect } from 'node:util'
import { expect, it } from 'vitest'
import { useLocalService } from '@tests/localService'
import { createHttpClient, replyOf, statusOf } from './http'

it('reports a failure without the token and the typed password', async () => {
  const client = createHttpClient()
  useLocalService(client, () => Response.json({ message: 'No' }, { status: 422 }))
  const failure: unknown = await client
    .post('/login/mobile', { password: 'honeymoon' }, { headers: { Authorization: 'Bearer secret-token' } })
    .catch((error: unknown) => error)
  expect([statusOf(failure), replyOf(failure)]).toEqual([422, { message: 'No' }])
  expect(inspect(failure, { depth: 4 })).not.toMatch(/secret-token|honeymoon/)
})
