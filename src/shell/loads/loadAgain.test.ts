import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { NoAnswerError, RefusedError } from '../failures'
import { loadAgain } from './loadAgain'

const comeOnline = () => window.dispatchEvent(new Event('online'))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it.each([
  ['failure', new NoAnswerError()],
  ['"Too Many Requests"', new RefusedError({}, 429)],
])('waits longer after each %s, and tries at once when the phone is online again', async (_what, error) => {
  const load = vi.fn().mockRejectedValue(error)
  let isLoaded = false
  void loadAgain(load, () => true).then(() => (isLoaded = true))
  const triesAfter = async (seconds: number) => {
    await vi.advanceTimersByTimeAsync(seconds * 1000)
    return load.mock.calls.length
  }
  expect([await triesAfter(2), await triesAfter(3), await triesAfter(4)]).toEqual([0, 1, 1])
  expect(await triesAfter(600)).toBeLessThan(18)
  load.mockClear()
  comeOnline()
  expect(await triesAfter(0)).toBe(1)
  load.mockResolvedValue('there')
  comeOnline()
  expect([await triesAfter(600), isLoaded]).toEqual([2, true])
})

it('sends nothing while nobody sees the page, and tries when the couple comes back', async () => {
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  const load = vi.fn(async () => undefined)
  void loadAgain(load, () => true)
  comeOnline()
  await vi.advanceTimersByTimeAsync(600_000)
  expect(load).not.toHaveBeenCalled()
  hidden.mockReturnValue(false)
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.advanceTimersByTimeAsync(0)
  expect(load).toHaveBeenCalledOnce()
})

it('ends when it is not needed any more, or refused', async () => {
  const load = vi.fn().mockRejectedValue(new RefusedError({}, 404))
  const left = loadAgain(load, () => false)
  comeOnline()
  await left
  expect(load).not.toHaveBeenCalled()
  const refused = loadAgain(load, () => true)
  comeOnline()
  await expect(refused).rejects.toThrow(RefusedError)
})
