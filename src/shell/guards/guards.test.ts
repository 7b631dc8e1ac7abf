import { expect, it, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { OUTDATED, useAction, useLatest } from './useAction'
import { useSavedValue } from './useSavedValue'

it('runs an action once for two taps and can run again after a failure', async () => {
  const send = vi.fn().mockRejectedValueOnce(new Error('down')).mockResolvedValueOnce('sent')
  const { run, busy } = useAction(send)
  const first = run()
  expect(busy.value).toBe(true)
  expect(await run()).toBeUndefined()
  await expect(first).rejects.toThrow('down')
  expect([busy.value, await run(), send.mock.calls.length]).toEqual([false, 'sent', 2])
})

it('returns only the newest result, and none after the screen was left; the other calls end as outdated', async () => {
  const scope = effectScope()
  const { latest } = scope.run(useLatest)!
  const received: string[] = []
  const search = (result: string, after: number) =>
    void latest(new Promise<string>((resolve) => setTimeout(resolve, after, result))).then((text) =>
      received.push(text === OUTDATED ? `not ${result}` : text),
    )
  vi.useFakeTimers()
  search('slow', 20)
  search('quick', 10)
  await vi.advanceTimersByTimeAsync(30)
  search('too late', 10)
  scope.stop()
  await vi.advanceTimersByTimeAsync(30)
  vi.useRealTimers()
  expect(received).toEqual(['not slow', 'quick', 'not too late'])
})

it('shows the saved value again after a failed save', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const saved = ref('public')
  const save = vi.fn().mockRejectedValueOnce(new Error('down'))
  const { shown, change, failure } = useSavedValue(() => saved.value, save)
  const changed = change('private')
  expect(shown.value).toBe('private')
  await changed
  expect([shown.value, failure.value]).toEqual(['public', new Error('down')])

  save.mockImplementation(async (value: string) => void (saved.value = value))
  await change('private')
  await nextTick()
  expect([shown.value, failure.value]).toEqual(['private', undefined])
})

it('after a save, saves only the last value chosen meanwhile', async () => {
  const saved = ref('a')
  const save = vi.fn(async (value: string) => void (saved.value = await Promise.resolve(value)))
  const { shown, change, saving } = useSavedValue(() => saved.value, save)
  const changed = Promise.all([change('b'), change('c'), change('d')])
  expect(shown.value).toBe('d')
  await changed
  expect([save.mock.calls, shown.value, saving.value]).toEqual([[['b'], ['d']], 'd', false])
})
