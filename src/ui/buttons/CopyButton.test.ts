/*
 * Checks that the copy button's status stays empty while the clipboard write is pending and then
 * names the outcome.
 */
import { fireEvent, render, screen } from '@testing-library/vue'
import { expect, test, vi } from 'vitest'
import { copyText } from '@/platform/clipboard'
import CopyButton from './CopyButton.vue'

vi.mock('@/platform/clipboard')

test.each([
  ['Copied!', () => undefined],
  ['Not copied', () => Promise.reject(new Error('Not allowed'))],
])('says "%s" only once the write has ended', async (outcome, result) => {
  vi.spyOn(console, 'error').mockReturnValue()
  let end = () => {}
  // The promise hangs until `end()` runs, and only then does `result` resolve or reject it, so
  // both phases can be observed.
  vi.mocked(copyText).mockReturnValue(new Promise<void>((resolve) => (end = resolve)).then(result))
  render(CopyButton, { props: { text: 'SUN-27' } })
  await fireEvent.click(screen.getByRole('button'))
  expect(copyText).toHaveBeenLastCalledWith('SUN-27')
  expect(screen.getByRole('status').textContent).toBe('')
  end()
  await screen.findByText(outcome)
})
