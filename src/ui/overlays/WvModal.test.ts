/*
 * Checks the modal dialog: which events each way of closing emits, where the focus goes, how
 * stacked dialogs share Escape, and which taps are ignored just after opening. The modal only asks
 * to be closed through `update:modelValue`, so tests that need it gone set `modelValue` to false
 * themselves. The timing tests run on fake timers and advance them by the rest periods that the
 * component itself uses.
 */
import userEvent from '@testing-library/user-event'
import { fireEvent, render, screen } from '@testing-library/vue'
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { keepFocus } from '../keptFocus'
import { PAYOUT_REST, REST } from './useRest'
import WvModal from './WvModal.vue'

const backdrop = () => screen.getByRole('dialog').parentElement as HTMLElement
const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))
/**
 * Sends only the click, without the pointer events that `userEvent` would add. `detail` holds the
 * number of taps in a row, and `isTrusted` is set because events made by a script carry false.
 */
const lift = (element: HTMLElement, taps = 1) =>
  fireEvent(
    element,
    Object.assign(new MouseEvent('click', { bubbles: true, detail: taps }), { isTrusted: true }),
  )

beforeAll(keepFocus)
// Runs after a failed test too, so that fake timers do not leak into tests that rely on real ones.
afterEach(() => vi.useRealTimers())

// The last column lists which of "ok" and "cancel" is emitted. The close sign, Escape and the
// backdrop give no answer, but all five ways emit one update and one "close".
test.each([
  ['OK', () => press('OK'), ['ok']],
  ['Cancel', () => press('Cancel'), ['cancel']],
  ['the close sign', () => press('Close'), []],
  ['Escape', () => userEvent.keyboard('{Escape}'), []],
  ['a tap on the backdrop', () => userEvent.click(backdrop()), []],
])('%s closes the dialog', async (_name, act, answers) => {
  const { emitted } = render(WvModal, { props: { modelValue: true, body: 'Saved.' } })
  await act()
  expect(Object.keys(emitted()).filter((name) => ['ok', 'cancel'].includes(name))).toEqual(answers)
  expect(emitted('update:modelValue')).toEqual([[false]])
  expect(emitted('close')).toHaveLength(1)
})

test('emits "close" once, whoever closes the dialog, and restores the focus', async () => {
  const opener = document.body.appendChild(document.createElement('button'))
  // The opener needs the focus before the dialog is rendered, because the place to return to is
  // recorded when the dialog opens.
  opener.focus()
  const { emitted, rerender } = render(WvModal, { props: { modelValue: true, title: 'Gift' } })
  await nextTick()
  expect(document.activeElement).toBe(screen.getByRole('dialog', { name: 'Gift' }))
  await rerender({ modelValue: false })
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(emitted('close')).toHaveLength(1)
  expect(document.activeElement).toBe(opener)
  // It was added to the body by hand, so the library's cleanup does not remove it.
  opener.remove()
})

// When a press begins in the text and ends on the backdrop, the click goes to their common
// ancestor, the backdrop. The target of the click alone therefore does not show that the backdrop
// was tapped.
test('marking text that ends on the backdrop leaves the dialog open', async () => {
  const { emitted } = render(WvModal, { props: { modelValue: true, body: 'A long text' } })
  const user = userEvent.setup()
  await user.pointer([
    { keys: '[MouseLeft>]', target: screen.getByText('A long text') },
    { keys: '[/MouseLeft]', target: backdrop() },
  ])
  expect(emitted('update:modelValue')).toBeUndefined()
})

test('without buttons only the close sign is left', () => {
  render(WvModal, { props: { modelValue: true, okButton: false, cancelButton: false } })
  expect(screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'))).toEqual(['Close'])
  expect(screen.getByRole('heading').textContent).toBe('Notice')
})

test('Escape closes only the top one of two dialogs', async () => {
  const lower = render(WvModal, { props: { modelValue: true, title: 'Lower' } })
  const upper = render(WvModal, { props: { modelValue: true, title: 'Upper' } })
  await userEvent.keyboard('{Escape}')
  expect(upper.emitted('update:modelValue')).toEqual([[false]])
  expect(lower.emitted('update:modelValue')).toBeUndefined()
  // The first Escape only emitted the request. The lower dialog becomes the top one, and so
  // reachable by Escape, once the upper one is really closed.
  await upper.rerender({ modelValue: false })
  await userEvent.keyboard('{Escape}')
  expect(lower.emitted('update:modelValue')).toEqual([[false]])
})

test('the focus moves to the dialog below if the element that opened the upper one no longer exists', async () => {
  render(WvModal, { props: { modelValue: true, title: 'Lower' } })
  await nextTick()
  // This button belongs to the lower dialog, so after its removal the focus has to find another
  // place inside that dialog.
  const opener = screen.getByRole<HTMLButtonElement>('button', { name: 'OK' })
  opener.focus()
  const upper = render(WvModal, { props: { modelValue: true, title: 'Upper' } })
  await nextTick()
  opener.remove()
  await upper.rerender({ modelValue: false })
  expect(screen.getByRole('dialog', { name: 'Lower' }).contains(document.activeElement)).toBe(true)
})

test('Escape closes neither a dialog that stays nor the one below it', async () => {
  const lower = render(WvModal, { props: { modelValue: true } })
  const upper = render(WvModal, { props: { modelValue: true, staysOnEscape: true } })
  await userEvent.keyboard('{Escape}')
  // The upper dialog must still absorb the key. If it merely ignored it, the lower one could close
  // beneath it.
  expect([lower.emitted('close'), upper.emitted('close')]).toEqual([undefined, undefined])
})

test('emits "opened" after the dialog has faded in, unless it was closed before', async () => {
  vi.useFakeTimers()
  const { emitted, rerender } = render(WvModal, { props: { modelValue: true } })
  await rerender({ modelValue: false })
  // Runs whatever the first, interrupted opening left behind. An "opened" from it would show up in
  // the check after reopening.
  vi.runAllTimers()
  await rerender({ modelValue: true })
  expect(emitted('opened')).toBeUndefined()
  vi.runAllTimers()
  expect(emitted('opened')).toHaveLength(1)
})

test('a dialog that opens unasked takes no press that began before its rest was over', async () => {
  vi.useFakeTimers()
  const { emitted } = render(WvModal, { props: { modelValue: true, unasked: true } })
  await nextTick()
  const ok = screen.getByRole('button', { name: 'OK' })
  await lift(ok)
  await lift(backdrop())
  // This press starts during the rest and is lifted after it, so the click below must still be
  // ignored. Only the second press, which starts and ends after the rest, counts.
  await fireEvent.pointerDown(ok)
  await vi.advanceTimersByTimeAsync(REST)
  await lift(ok)
  expect(emitted('close')).toBeUndefined()

  await vi.advanceTimersByTimeAsync(REST)
  await fireEvent.pointerDown(ok)
  await lift(ok)
  expect(emitted('ok')).toHaveLength(1)
})

// None of the five taps may answer, not even the last one at 900 ms, which comes 5 × 900 = 4500 ms
// after the start. Only a tap that follows a full `rest` without taps does.
test.each([
  [300, REST],
  [450, REST],
  [600, REST],
  [750, REST],
  [900, PAYOUT_REST],
])('taps every %d ms are ignored until there is a pause of %d ms', async (pace, rest) => {
  vi.useFakeTimers()
  const { emitted } = render(WvModal, { props: { modelValue: true, unasked: true, rest } })
  await nextTick()
  const ok = screen.getByRole('button', { name: 'OK' })
  for (let taps = 0; taps < 5; taps++) {
    await vi.advanceTimersByTimeAsync(pace)
    await lift(ok)
  }
  expect(emitted('ok')).toBeUndefined()
  await vi.advanceTimersByTimeAsync(rest)
  await lift(ok)
  expect(emitted('ok')).toHaveLength(1)
})

test('the second tap of the double tap that opened a dialog does not press its buttons', async () => {
  vi.useFakeTimers()
  const { emitted } = render(WvModal, { props: { modelValue: true } })
  await nextTick()
  const ok = screen.getByRole('button', { name: 'OK' })
  // A count of 2 marks the click as the second of a double tap. This dialog is not `unasked`, so
  // the guard must work for ordinary dialogs too.
  await lift(ok, 2)
  expect(emitted('ok')).toBeUndefined()
  await vi.advanceTimersByTimeAsync(REST)
  await lift(ok)
  expect(emitted('ok')).toHaveLength(1)
})
