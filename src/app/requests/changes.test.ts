import { beforeEach, expect, it, vi } from 'vitest'
import { useLocalService } from '@tests/support/localService'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { reasonOf } from '@/shell/failures'
import { isNumber, shape } from '@/shell/guards/shape'
import { apiClient } from './apiClient'
import { sendChange, sendForData } from './changes'

beforeEach(() => void vi.spyOn(console, 'error').mockReturnValue())

const loginPage = () => new Response('<!DOCTYPE html><title>Hotel Wi-Fi</title>')

it.each([
  ['a lost connection', () => Promise.reject(new TypeError('Failed to fetch')), 'NoAnswerError', undefined],
  [
    'a gateway timeout',
    () => Response.json({ message: 'Late' }, { status: 504 }),
    'NoAnswerError',
    undefined,
  ],
  ['a refusal', () => Response.json({ message: 'Needs 2FA' }, { status: 403 }), 'RefusedError', 'Needs 2FA'],
  ['an error page', () => new Response('<h1>Oops</h1>', { status: 500 }), 'RefusedError', undefined],
  [
    'a server error without a reason',
    () => Response.json({ message: 'Server Error' }, { status: 500 }),
    'RefusedError',
    undefined,
  ],
  ['an HTML page in place of JSON', loginPage, 'WrongAnswerError', undefined],
])('sends a change once and reports %s as its own kind of error', async (_, respond, name, reason) => {
  const { requests } = useLocalService(apiClient, respond)
  const failure: unknown = await sendChange('/users/withdraw', {}, { ifLost: NO_TRACE }).catch(
    (error: unknown) => error,
  )
  expect(failure).toMatchObject({ name })
  expect(reasonOf(failure)).toBe(reason)
  expect(requests).toHaveLength(1)
})

it('returns the data of a response only if it passes the check', async () => {
  const replies = [{ id: 4 }, { id: 'four' }]
  const { requests } = useLocalService(apiClient, () => Response.json({ data: replies.shift() }))
  const send = () =>
    sendForData(
      '/faqs/4',
      { text: 'Hi' },
      { method: 'put', expect: shape({ id: isNumber }), ifLost: NO_TRACE },
    )
  expect(await send()).toEqual({ id: 4 })
  await expect(send()).rejects.toMatchObject({ name: 'WrongAnswerError' })
  expect(requests[0]).toEqual({ method: 'PUT', path: '/faqs/4', body: '{"text":"Hi"}' })
})

it.each([
  { error: { title: 'Try tomorrow.' } },
  { error: { code: 0, errors: [{ message: 'Try tomorrow.' }] } },
  { error: true, message: 'Try tomorrow.' },
])('treats an error in a response with status 200 as a refusal: %j', async (reply) => {
  useLocalService(apiClient, () => Response.json(reply))
  expect(await sendChange('/users/resources/yournames', {}, { ifLost: NO_TRACE }).catch(reasonOf)).toBe(
    'Try tomorrow.',
  )
})

it.each([[[]], [{}], [''], ['0'], [false], [{ code: 0, title: null, errors: [], meta: {} }]])(
  'does not take an empty error for a refusal: %j',
  async (error) => {
    useLocalService(apiClient, () => Response.json({ data: { id: 4 }, error, message: 'Success' }))
    expect(await sendForData('/users/resources/yournames', {}, { ifLost: NO_TRACE })).toEqual({ id: 4 })
  },
)
