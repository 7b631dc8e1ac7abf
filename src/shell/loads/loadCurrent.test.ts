import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { noteFinishedChange } from '../changes/finished'
import { NoAnswerError, RefusedError } from '../failures'
import { WrongAnswerError } from '../guards/shape'
import { loadCurrent } from './loadCurrent'

vi.unmock('./retryPauses')

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Fails for some time, as a server that restarts. Returns when the load ended, in seconds, and its requests. */
async function loadDuring(outage: number, error: Error, options?: Parameters<typeof loadCurrent>[1]) {
  const start = Date.now()
  const seconds = () => (Date.now() - start) / 1000
  const send = vi.fn(async () => {
    if (seconds() < outage) throw error
    return 'there'
  })
  const ended = loadCurrent(send, options).then(
    (reply) => ({ outcome: reply, after: seconds() }),
    (failure: unknown) => ({ outcome: failure, after: seconds() }),
  )
  await vi.runAllTimersAsync()
  return { ...(await ended), requests: send.mock.calls.length }
}

it('outlasts an outage of a second, and gives up after a few', async () => {
  for (const error of [new NoAnswerError(), new RefusedError({}, 503)]) {
    expect(await loadDuring(1, error)).toEqual({ outcome: 'there', after: 1.5, requests: 4 })
    expect(await loadDuring(60, error)).toEqual({ outcome: error, after: 3, requests: 5 })
  }
})

it.each([
  ['refuses', new RefusedError({}, 404), undefined],
  ['sends something else', new WrongAnswerError('a record'), undefined],
  ['fails while the next attempt follows by itself', new NoAnswerError(), { timeout: 0 }],
])('is a single request if the server %s', async (_, error, options) => {
  expect(await loadDuring(1, error, options)).toEqual({ outcome: error, after: 0, requests: 1 })
})

it('is repeated if a change ended in the meantime, unless nobody waits for it any more', async () => {
  const send = vi.fn(async () => undefined)
  send.mockImplementationOnce(async () => noteFinishedChange())
  await loadCurrent(send)
  expect(send).toHaveBeenCalledTimes(2)
  send.mockImplementation(async () => noteFinishedChange())
  await loadCurrent(send, { isNeeded: () => false })
  expect(send).toHaveBeenCalledTimes(3)
})
