import { describe, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { useLocalService } from '@tests/localService'
import { WV } from '@/shell/session/wv'
import { apiClient } from './apiClient'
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
    await Promise.all([load().then(() => seen.push(state.guests)), load({ force: true })])
    expect(requests.map((request) => request.path)).toEqual(['/users/resources/users/7/guests'])
    expect(seen).toEqual([['Mia']])
    expect(state).toEqual({ guests: ['Mia'], total: 1 })
    expect(_ts.value).toBeGreaterThan(0)
  })

  it('asks once more when a caller joins after a change that the reply under way cannot know', async () => {
    let guests = ['Mia']
    const { state, load, requests } = guestModule(async (request) => {
      if (request.method === 'POST') {
        guests = ['Mia', 'Leo']
        return reply({})
      }
      const now = guests
      await new Promise((resolve) => setTimeout(resolve, 20))
      return reply({ guests: now })
    })
    const first = load()
    await new Promise((resolve) => setTimeout(resolve, 5))
    await apiClient.post('/users/guests', {})
    await Promise.all([first, load()])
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

  it('tries five times, then says "timeout"; a missing resource ends at once', async () => {
    const failing = guestModule(() => reply({}, 500))
    await expect(failing.load()).rejects.toBe('timeout')
    expect(failing.requests).toHaveLength(5)
    const missing = guestModule(() => reply({}, 404))
    await expect(missing.load()).rejects.toBe('404')
    expect(missing.requests).toHaveLength(1)
  })
})
