/*
 * Checks that a tooltip opens and closes by touch, mouse and keyboard, alone and inside a dialog.
 * Opening is awaited, since the bubble need not be there at once.
 */
import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import './AnchoredBubble.vue'
import WvModal from './WvModal.vue'
import WvTooltip from './WvTooltip.vue'

const hint = () => h(WvTooltip, { label: 'About fees' }, () => h('a', { href: '#fees' }, 'Fees'))
const mark = () => screen.getByRole('button', { name: 'About fees' })
const isOpen = () => screen.queryByRole('tooltip') !== null

test('a tap opens it, and another tap, on it or outside, closes it', async () => {
  render(hint)
  const tap = (target: Element) => userEvent.pointer({ keys: '[TouchA]', target })
  // Each round opens the tooltip anew, then closes it by a tap on the mark in the first round and
  // on the page in the second.
  for (const place of [mark(), document.body]) {
    await tap(mark())
    await screen.findByRole('tooltip')
    await tap(place)
    expect(isOpen()).toBe(false)
  }
})

test('is visible while the mouse is over it', async () => {
  render(hint)
  const user = userEvent.setup()
  await user.hover(mark())
  await screen.findByRole('tooltip')
  await user.unhover(mark())
  // Polled, so the tooltip may take a moment to disappear after the mouse has left.
  await vi.waitFor(() => expect(isOpen()).toBe(false))
})

test('the keyboard reaches its link, and Escape leaves the dialog around it open', async () => {
  const { emitted } = render(WvModal, { props: { modelValue: true }, slots: { body: hint } })
  await userEvent.click(mark())
  await screen.findByRole('tooltip')
  await userEvent.tab()
  expect(document.activeElement).toBe(screen.getByRole('link'))
  // One Escape may close only the tooltip. The focus goes from the link, which disappears, back to
  // the mark.
  await userEvent.keyboard('{Escape}')
  expect(isOpen()).toBe(false)
  expect(document.activeElement).toBe(mark())
  expect(emitted('close')).toBeUndefined()
})
