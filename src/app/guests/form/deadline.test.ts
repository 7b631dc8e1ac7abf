/*
 * Checks how a stored deadline becomes a calendar day and when that day has passed.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { deadlineDay, deadlineText, hasPassed } from './deadline'

afterEach(() => vi.useRealTimers())

// In zones east of Greenwich, 23:30 UTC can already be 2 June. deadlineDay reads just the leading
// digits, so it stays 1 June.
it.each([
  ['2024-3-5', '2024-03-05', 'Tue Mar 05 2024'],
  ['2024-06-01T23:30:00.000000Z', '2024-06-01', 'Sat Jun 01 2024'],
])('reads %s as the day that it names', (stored, day, text) => {
  expect([deadlineDay(stored), deadlineText(day)]).toEqual([day, text])
})

it('has passed from the local midnight on which its day begins', () => {
  // Months count from 0 here, so 3 is April.
  vi.setSystemTime(new Date(2027, 3, 30, 23, 59))
  expect(hasPassed('2027-05-01')).toBe(false)
  vi.setSystemTime(new Date(2027, 4, 1))
  expect([hasPassed('2027-05-01'), hasPassed(deadlineDay(null))]).toEqual([true, false])
})
