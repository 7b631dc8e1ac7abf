import { inspect } from 'node:util'
import { expect, it } from 'vitest'
import { useLocalService } from '@tests/support/localService'
import { replyOf, statusOf } from './failures'
import { createHttpClient } from './http'

it('reports a failure without the token and the typed password', async () => {
  const client = createHttpClient()
  useLocalService(client, () => Response.json({ message: 'No' }, { status: 422 }))
  const failure: unknown = await client
    .post('/login/mobile', { password: 'honeymoon' }, { headers: { Authorization: 'Bearer secret-token' } })
    .catch((error: unknown) => error)
  expect([statusOf(failure), replyOf(failure)]).toEqual([422, { message: 'No' }])
  expect(inspect(failure, { depth: 4 })).not.toMatch(/secret-token|honeymoon/)
})

it('limits the time of every request, and gives an upload longer', async () => {
  const client = createHttpClient()
  client.defaults.adapter = async (config) => ({ data: config.timeout, config }) as never
  const upload = new FormData()
  upload.append('photo', new Blob(['picture']))
  const replies = await Promise.all([{}, new FormData(), upload].map((body) => client.post('/save', body)))
  expect(replies.map(({ data }) => data as number)).toEqual([30_000, 30_000, 180_000])
})
