import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { NOT_CONFIRMED } from '@/ui/status/failureTexts'
import { confirmed } from '../changes/confirmed'
import { NoAnswerError, SessionEndedError } from '../failures'
import { useSaving } from './useSaving'

const lost = () => Promise.reject(new NoAnswerError())

/** A save whose response got lost, and whose record could not be loaded either. */
function saveInDoubt(isMade?: boolean) {
  const reload = vi.fn<() => Promise<unknown>>(lost)
  const scope = effectScope()
  const saving = scope.run(() => useSaving())!
  const outcome = saving.submit(() => confirmed(lost, { reload, isMade: () => isMade }))
  const comeOnline = async () => {
    reload.mockClear()
    reload.mockResolvedValue('there')
    window.dispatchEvent(new Event('online'))
    await new Promise((resolve) => setTimeout(resolve))
    return reload.mock.calls.length
  }
  return { saving, outcome, scope, comeOnline }
}

beforeEach(() => void vi.spyOn(console, 'error').mockReturnValue())

it.each([
  ['was made', true, '', true],
  ['was not made', false, 'Your changes were not saved. Please try again.', false],
  ['cannot be found out', undefined, NOT_CONFIRMED, false],
])('reports that a change %s, as soon as the record can be loaded', async (_, isMade, message, isSaved) => {
  const { saving, outcome, comeOnline } = saveInDoubt(isMade)
  await vi.waitFor(() => expect(saving.serverError.value).toBe(NOT_CONFIRMED))
  expect(saving.isSubmitting.value).toBe(false)
  await comeOnline()
  expect(await outcome).toBe(isSaved)
  expect([saving.serverError.value, saving.isSaved.value]).toEqual([message, isSaved])
})

it('stops checking once the message or the screen was closed', async () => {
  for (const end of ['close', 'leave']) {
    const { saving, outcome, scope, comeOnline } = saveInDoubt(true)
    await vi.waitFor(() => expect(saving.serverError.value).toBe(NOT_CONFIRMED))
    if (end === 'close') saving.clearErrors()
    else scope.stop()
    expect(await comeOnline()).toBe(0)
    expect([await outcome, saving.isSaved.value]).toEqual([false, false])
  }
})

it('says that the session has ended, whatever the screen says about errors', async () => {
  vi.useFakeTimers()
  const saving = useSaving({ explain: () => 'Please try again.', failedFor: 3000 })
  await saving.submit(() => Promise.reject(new SessionEndedError('Please log in again.')))
  vi.advanceTimersByTime(5000)
  expect(saving.serverError.value).toBe('Please log in again.')
  vi.useRealTimers()
})
