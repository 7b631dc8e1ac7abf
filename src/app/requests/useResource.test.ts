import { describe, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { useLocalService } from '@tests/support/localService'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { WV } from '@/shell/session/wv'
import { apiClient } from './apiClient'
import { sendChange } from './changes'
import { useResource } from './useResource'

const reply = (data: unknown, status = 200) => Response.json({ data }, { status })

function guestModule(answer: (request: Request) => Response | Promise<Response>) {
  WV.user_id = 7
  vi.spyOn(console, 'log').mockReturnValue()
  vi.spyOn(console, 'error').mockReturnValue()
  const state = reactive({ guests: [] as string[], total: 0 })
  return { state, ...useResource('guests', state), ...useLocalService(apiClient, answer) }
}

describe('loading a module', () => {
  it('shares one request among callers and stores the whole reply before they go on', async () => {
    const { state, load, requests, _ts } = guestModule(() =>
      reply({ guests: ['Mia'], TOTAL: 1, extra: true }),
    )
    const seen: string[][] = []
    await Promise.all([load().then(() => seen.push(state.guests)), load()])
    expect(requests.map((request) => request.path)).toEqual(['/users/resources/users/7/guests'])
    expect(seen).toEqual([['Mia']])
    expect(state).toEqual({ guests: ['Mia'], total: 1 })
    expect(_ts.value).toBeGreaterThan(0)
  })

  it('asks once more when a change has ended that the reply under way cannot know', async () => {
    let guests = ['Mia']
    let reachReader = () => {}
    const isHeld = new Promise<void>((resolve) => (reachReader = resolve))
    const { state, load, requests } = guestModule(async (request) => {
      if (request.method === 'POST') {
        guests = ['Mia', 'Leo']
        return reply({})
      }
      const now = guests
      await isHeld
      return reply({ guests: now })
    })
    const first = load()
    await vi.waitFor(() => expect(requests).toHaveLength(1))
    await sendChange('/users/guests', {}, { ifLost: NO_TRACE })
    reachReader()
    await first
    expect(state.guests).toEqual(['Mia', 'Leo'])
    expect(requests.filter(({ method }) => method === 'GET')).toHaveLength(2)
  })

  it.each([
    ['a record in place of the list', { guests: { name: 'Mia' } }],
    ['a list with a hole', { guests: ['Mia', null] }],
    ['no data at all', undefined],
  ])('refuses %s', async (_, data) => {
    const { state, load, _ts } = guestModule(() => reply(data))
    await expect(load()).rejects.toThrow('The answer is not')
    expect(state.guests).toEqual([])
    expect(_ts.value).toBe(0)
  })

  it('takes a reply without the record as no change', async () => {
    const { load, _ts } = guestModule(() => reply({}))
    await expect(load()).resolves.toBe(true)
    expect(_ts.value).toBe(0)
  })

  it.each([
    [500, 5, 'RefusedError'],
    [504, 5, 'NoAnswerError'],
    [401, 1, 'RefusedError'],
    [404, 1, 'RefusedError'],
  ])('answered with %i, asks %i times and ends with a %s', async (status, times, name) => {
    const { load, requests } = guestModule(() => reply({}, status))
    await expect(load()).rejects.toMatchObject({ name, status })
    expect(requests).toHaveLength(times)
  })

  it('ensures only what is missing, or could not be refreshed after a change', async () => {
    let status = 200
    const { ensure, refresh, requests, state } = guestModule(() => reply({ guests: ['Mia'] }, status))
    await refresh()
    await ensure()
    await ensure()
    expect(requests).toHaveLength(1)
    status = 404
    await refresh()
    expect(state.guests).toEqual(['Mia'])
    status = 200
    await ensure()
    await ensure()
    expect(requests).toHaveLength(3)
  })
})
