/*
 * Lets the first request for a message fail or hang, and checks that the popup recovers through
 * its Reload button.
 */
import { fireEvent, render, screen } from '@testing-library/vue'
import { afterEach, expect, it, vi } from 'vitest'
import { useUserMessagesStore } from '../../store/user_messages'
import MessagePopup from './MessagePopup.vue'

afterEach(() => vi.useRealTimers())

it.each([
  ['is refused', () => Promise.reject(new Error('500'))],
  ['never comes', () => new Promise<string>(() => {})],
])('shows an error when the message %s, and the message after "Reload"', async (_, firstAnswer) => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(useUserMessagesStore(), 'findPage')
    .mockImplementationOnce(firstAnswer)
    .mockResolvedValue('about:blank')
  render(MessagePopup, { props: { messageKey: 'WELCOME' } })
  expect(screen.getByRole('status', { name: 'Loading' })).toBeTruthy()
  // Runs out the time limit that ends the wait; without this the answer that never comes would
  // leave the popup loading.
  await vi.runAllTimersAsync()

  await fireEvent.click(screen.getByRole('button', { name: 'Reload' }))
  await vi.advanceTimersByTimeAsync(0)
  // The loading state ends with this load event, which the test sends itself.
  await fireEvent.load(screen.getByTitle('A message for you'))
  expect(screen.queryByRole('status', { name: 'Loading' })).toBeNull()
  expect(screen.queryByRole('alert')).toBeNull()
})
