/*
 * Moves fake timers around the time limit and sets `_ts` of the user store by hand in place of a
 * real load.
 */
import { effectScope } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useUserStore } from '../store/user'
import { useUserLoaded } from './useUserLoaded'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('says after five seconds that the user is missing, and still goes on when they come', async () => {
  const onLoaded = vi.fn()
  const scope = effectScope()
  const { failed } = scope.run(() => useUserLoaded(onLoaded))!
  // The checks at 4,900 and 5,100 ms enclose the limit of 5,000.
  await vi.advanceTimersByTimeAsync(4_900)
  expect(failed.value).toBe(false)
  await vi.advanceTimersByTimeAsync(200)
  expect(failed.value).toBe(true)

  useUserStore()._ts = 1
  await vi.advanceTimersByTimeAsync(0)
  expect(failed.value).toBe(false)
  // `isLoaded` stays true from 1 to 2, so its watcher does not call `onLoaded` again.
  useUserStore()._ts = 2
  await vi.advanceTimersByTimeAsync(0)
  expect(onLoaded).toHaveBeenCalledOnce()
  scope.stop()
})

it('continues at once if the user has loaded', () => {
  useUserStore()._ts = 1
  const onLoaded = vi.fn()
  effectScope().run(() => useUserLoaded(onLoaded))
  // The watcher runs immediately, so no tick has to pass.
  expect(onLoaded).toHaveBeenCalledOnce()
})
