import { expect, it, vi } from 'vitest'
import { NoAnswerError, RefusedError, UnconfirmedError } from '../failures'
import { openAttempts } from './openAttempts'

it('uses the same note until the change is known to be made, however late', async () => {
  let count = 0
  const attempts = openAttempts(() => ++count)
  const lookUp = vi.fn(async (): Promise<boolean> => false)
  const doubt = new UnconfirmedError(new NoAnswerError(), lookUp)
  const send = vi.fn<(note: number) => Promise<string>>().mockRejectedValue(doubt)
  const trySending = () => attempts.run('Hi', send).catch((error: unknown) => error as UnconfirmedError)
  const sentNotes = () => send.mock.calls.map(([note]) => note)

  const first = (await trySending()) as UnconfirmedError
  expect(await first.lookUp?.()).toBe(false)
  const second = (await trySending()) as UnconfirmedError
  lookUp.mockResolvedValue(true)
  expect(await second.lookUp?.()).toBe(true)
  send.mockResolvedValue('sent')
  expect([await trySending(), await trySending()]).toEqual(['sent', 'sent'])
  expect(sentNotes()).toEqual([1, 1, 2, 3])
})

it('uses a new note after an error response, unless an earlier attempt may still be carried out', async () => {
  let count = 0
  const attempts = openAttempts(() => ++count)
  const notes: number[] = []
  for (const failure of [
    new RefusedError({}),
    new RefusedError({}, 500),
    new NoAnswerError(),
    new RefusedError({}),
  ]) {
    const isSent = attempts.run('Hi', async (note) => {
      notes.push(note)
      throw failure
    })
    await expect(isSent).rejects.toBe(failure)
  }
  expect([notes, attempts.has('Hi')]).toEqual([[1, 2, 3, 3], true])
})
