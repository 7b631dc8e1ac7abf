import { beforeEach, expect, it, vi } from 'vitest'
import { sendStartRequest, takeStartReply } from './startRequest'

const ADDRESS = 'https://www.wishvale.example/our-registry'
const reply = { data: { user_id: 4711 } }

/** A visit of the page: its first request is sent early if an earlier visit has stored the URL. */
async function visit(respond: () => Response | Promise<Response>, address = ADDRESS) {
  const fetch = vi.fn(() => Promise.resolve().then(respond))
  vi.stubGlobal('fetch', fetch)
  sendStartRequest()
  return { fetch, taken: await takeStartReply(address) }
}

beforeEach(() => {
  vi.spyOn(console, 'debug').mockReturnValue()
  localStorage.setItem('token', 'secret')
})

it('sends the first request early from the second visit on, and passes the response on once', async () => {
  const respond = () => Response.json(reply)
  expect(await visit(respond)).toMatchObject({ taken: undefined })
  const { fetch, taken } = await visit(respond)
  expect(fetch).toHaveBeenCalledExactlyOnceWith(
    ADDRESS,
    expect.objectContaining({ headers: expect.objectContaining({ Authorization: 'Bearer secret' }) }),
  )
  expect(taken).toEqual(reply)
  expect(await takeStartReply(ADDRESS)).toBeUndefined()
})

it.each<[string, () => Response, string?]>([
  ['was refused', () => Response.json({}, { status: 401 })],
  ['was lost', () => Response.error()],
  ['is a web page', () => new Response('<!doctype html>')],
  ['belongs to another URL', () => Response.json(reply), `${ADDRESS}?v=2`],
])('leaves the request to the page if the response %s', async (_case, respond, address) => {
  await visit(respond)
  expect((await visit(respond, address)).taken).toBeUndefined()
})

it('leaves the request to the page if another couple has signed in meanwhile', async () => {
  await visit(() => Response.json(reply))
  const { taken } = await visit(() => {
    localStorage.setItem('token', 'of another couple')
    return Response.json(reply)
  })
  expect(taken).toBeUndefined()
})

it('does not wait for ever', async () => {
  vi.useFakeTimers()
  await visit(() => Response.json(reply))
  const visited = visit(() => new Promise(() => {}))
  await vi.runAllTimersAsync()
  expect((await visited).taken).toBeUndefined()
  vi.useRealTimers()
})
