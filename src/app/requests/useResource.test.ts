import { describe, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { useLocalService } from '@tests/support/localService'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { isText, listOf } from '@/shell/guards/shape'
import { WV } from '@/shell/session/wv'
import { apiClient } from './apiClient'
import { sendChange } from './changes'
import { useResource } from './useResource'

const reply = (data: unknown, status = 200) => Response.json({ data }, { status })

function guestStore(respond: (request: Request) => Response | Promise<Response>) {
  WV.user_id = 7
  vi.spyOn(console, 'log').mockReturnValue()
  vi.spyOn(console, 'error').mockReturnValue()
  const state = reactive({ guests: [] as string[], total: 0 })
  return {
    state,
    ...useResource('guests', state, { expect: listOf(isText) }),
    ...useLocalService(apiClient, respond),
  }
}

describe('loading a store', () => {
  it('shares one request among callers and stores the response before they continue', async () => {
    const { state, load, requests, _ts } = guestStore(() => reply({ guests: ['Mia'], TOTAL: 1, extra: true }))
    const seen: string[][] = []
    await Promise.all([load().then(() => seen.push(state.guests)), load()])
    expect(requests.map((request) => request.path)).toEqual(['/users/resources/users/7/guests'])
    expect(seen).toEqual([['Mia']])
    expect(state).toEqual({ guests: ['Mia'], total: 1 })
    expect(_ts.value).toBeGreaterThan(0)
  })

  it('loads again if a change ended while the request was in flight', async () => {
    let guests = ['Mia']
    let release = () => {}
    const isHeld = new Promise<void>((resolve) => (release = resolve))
    const { state, load, requests } = guestStore(async (request) => {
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
    release()
    await first
    expect(state.guests).toEqual(['Mia', 'Leo'])
    expect(requests.filter(({ method }) => method === 'GET')).toHaveLength(2)
  })

  it('before a change, sends a request of its own, and ignores the response to an earlier one', async () => {
    const held: ((guests: string[]) => void)[] = []
    const { state, load, loadAnew, requests } = guestStore(
      () => new Promise((resolve) => held.push((guests) => resolve(reply({ guests })))),
    )
    const first = load()
    await vi.waitFor(() => expect(requests).toHaveLength(1))
    const second = loadAnew()
    await vi.waitFor(() => expect(requests).toHaveLength(2))
    const shared = load()
    held[1]!(['Mia', 'Leo'])
    await Promise.all([second, shared])
    expect(state.guests).toEqual(['Mia', 'Leo'])
    held[0]!(['Mia'])
    await first
    expect(state.guests).toEqual(['Mia', 'Leo'])
    expect(requests).toHaveLength(2)
  })

  it.each([
    ['a record in place of the list', { guests: { name: 'Mia' } }],
    ['no data at all', undefined],
  ])('rejects %s', async (_, data) => {
    const { state, load, _ts } = guestStore(() => reply(data))
    await expect(load()).rejects.toThrow('The response is not')
    expect(state.guests).toEqual([])
    expect(_ts.value).toBe(0)
  })

  it('changes nothing if the response lacks the record', async () => {
    const { load, _ts } = guestStore(() => reply({}))
    await expect(load()).resolves.toBe(true)
    expect(_ts.value).toBe(0)
  })

  it.each([
    [500, 5, 'RefusedError'],
    [504, 5, 'NoAnswerError'],
    [404, 1, 'RefusedError'],
  ])('with status %i, sends %i requests and throws a %s', async (status, times, name) => {
    const { load, requests } = guestStore(() => reply({}, status))
    await expect(load()).rejects.toMatchObject({ name, status })
    expect(requests).toHaveLength(times)
  })

  it('`ensure` loads only what is missing or could not be refreshed after a change', async () => {
    let status = 200
    const { ensure, refresh, requests, state } = guestStore(() => reply({ guests: ['Mia'] }, status))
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
