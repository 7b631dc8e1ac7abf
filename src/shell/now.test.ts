/*
 * Fake timers must be in place before the import, because loading the module starts its interval;
 * forty seconds then carry the computed day past midnight.
 */
import { computed } from 'vue'
import { afterEach, expect, it, vi } from 'vitest'

afterEach(() => void vi.useRealTimers())

it('changes the day at midnight while the page stays open', async () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 26, 23, 59, 30) })
  vi.resetModules()
  const { today } = await import('./now')
  const shown = computed(today)
  expect(shown.value).toBe('2026-12-26')
  vi.advanceTimersByTime(40_000)
  expect(shown.value).toBe('2026-12-27')
})
