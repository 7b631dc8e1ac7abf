import { expect, it, vi } from 'vitest'
import { isConfirmed } from './dialogs'

it.each([
  [0, false],
  [1, false],
  [2, true],
])('button %i of the phone’s dialog means %s', async (pressed, isYes) => {
  const ask = vi.fn((_: string, done: (button: number) => void) => done(pressed))
  vi.stubGlobal('navigator', { notification: { confirm: ask } })
  expect(await isConfirmed('Go back?')).toBe(isYes)
  expect(ask).toHaveBeenCalledWith('Go back?', expect.any(Function), 'Confirm', ['No', 'Yes'])
})
