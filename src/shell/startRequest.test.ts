import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { setPageGlobal } from '@/platform/pageGlobals'
import { sendStartRequest, takeStartReply } from './startRequest'

const ADDRESS = 'https://www.wishvale.example/our-registry'
const early = { data: { user_id: 4711 } }
const own = { data: { user_id: 4711, name: 'sent by the page itself' } }

/** A visit of the page: its first request is sent early if an earlier visit has stored the URL. */
async function visit(respond: () => Response | Promise<Response>, address = ADDRESS, load = async () => own) {
  const fetch = vi.fn(() => Promise.resolve().then(respond))
  vi.stubGlobal('fetch', fetch)
  sendStartRequest()
  return { fetch, taken: await takeStartReply(address, load) }
}

beforeEach(() => {
  vi.spyOn(console, 'debug').mockReturnValue()
  localStorage.setItem('token', 'secret')
})

it('sends the first request early from the second visit on, and passes the response on once', async () => {
  const respond = () => Response.json(early)
  expect(await visit(respond)).toMatchObject({ taken: own })
  const { fetch, taken } = await visit(respond)
  expect(fetch).toHaveBeenCalledExactlyOnceWith(
    ADDRESS,
    expect.objectContaining({ headers: expect.objectContaining({ Authorization: 'Bearer secret' }) }),
  )
  expect(taken).toEqual(early)
  expect(await takeStartReply(ADDRESS, async () => own)).toEqual(own)
})

it.each<[string, () => Response, string?]>([
  ['was refused', () => Response.json({}, { status: 401 })],
  ['was lost', () => Response.error()],
  ['is a web page', () => new Response('<!doctype html>')],
  ['belongs to another URL', () => Response.json(early), `${ADDRESS}?v=2`],
])('leaves the request to the page if the response %s', async (_case, respond, address) => {
  await visit(respond)
  expect((await visit(respond, address)).taken).toEqual(own)
})

it('leaves the request to the page if another couple has signed in meanwhile', async () => {
  await visit(() => Response.json(early))
  const { taken } = await visit(() => {
    localStorage.setItem('token', 'of another couple')
    return Response.json(early)
  })
  expect(taken).toEqual(own)
})

it('sends nothing early on the web site, where only reloads send this request', async () => {
  await visit(() => Response.json(early))
  setPageGlobal('WV', { isApp: false })
  const { fetch, taken } = await visit(() => Response.json(early)).finally(() =>
    setPageGlobal('WV', undefined),
  )
  expect(fetch).not.toHaveBeenCalled()
  expect(taken).toEqual(own)
})

describe('when the response takes long', () => {
  const after = <Result>(seconds: number, result: Result) =>
    new Promise<Result>((resolve) => setTimeout(resolve, seconds * 1000, result))
  const never = () => new Promise<never>(() => {})

  beforeEach(async () => {
    await visit(() => Response.json(early))
    vi.useFakeTimers()
  })
  afterEach(() => void vi.useRealTimers())

  it.each([
    ['the early response', () => after(12, Response.json(early)), () => after(12, own), early],
    ['the response of the second request', never, () => after(12, own), own],
  ])('takes %s if it arrives first', async (_, respond, load, expected) => {
    const visited = visit(respond, ADDRESS, load)
    await vi.runAllTimersAsync()
    expect((await visited).taken).toEqual(expected)
  })

  it('fails with the second request', async () => {
    const visited = visit(never, ADDRESS, () => Promise.reject(new Error('offline')))
    await Promise.all([expect(visited).rejects.toThrow('offline'), vi.runAllTimersAsync()])
  })
})
