import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, h, nextTick } from 'vue'
import { openClassicPage } from '@tests/support/classicPage'
import * as preview from '../tools/preview'
import { modal } from './modal'
import ModalContainer from './ModalContainer.vue'
import ModalDialog from './ModalDialog.vue'
import ToastContainer from './ToastContainer.vue'

const reloadIframe = vi.fn()

beforeEach(() => {
  vi.useFakeTimers()
  openClassicPage()
  reloadIframe.mockReset()
  vi.spyOn(preview, 'reloadIframe').mockImplementation(reloadIframe)
})
afterEach(() => void vi.useRealTimers())

const none = { savingShow: false, savedShow: false, errorShow: false, actionShow: false }
const saving = { ...none, savingShow: true }
const saved = { ...none, savedShow: true }
const failed = { ...none, errorShow: true }
const asked = { ...none, actionShow: true, actionText: 'May we?' }

it.each([
  ['saved alone', [saved, 10], '', 0],
  ['saved after saving', [saving, 10, saved, 900], 'Changes saved', 0],
  ['saved, a second later', [saving, 10, saved, 1_000], '', 1],
  ['saved in full screen', [{ ...saving, fullScreen: true }, 10, saved], '', 1],
  ['failed within that second', [saving, 10, saved, 500, saving, 100, failed, 5_000], 'Sorry', 0],
  ['asked within that second', [saving, 10, saved, 500, asked, 5_000], 'May we?', 0],
  ['saving beside an error', [{ ...saving, errorShow: true }, 10], 'Saving… Sorry', 0],
])('%s', async (_case, steps, text, reloads) => {
  const { container, rerender } = render(ToastContainer, { props: none })
  for (const step of steps) {
    if (typeof step === 'number') await vi.advanceTimersByTimeAsync(step)
    else await rerender(step)
  }
  expect(container.textContent).toMatch(text ? new RegExp(`^${text}`) : /^$/)
  expect(reloadIframe).toHaveBeenCalledTimes(reloads)
})

it('closes before it tells of its button', async () => {
  vi.useRealTimers()
  const { container, emitted } = render(ToastContainer, { props: { errorShow: true, errorText: '' } })
  await userEvent.click(screen.getByRole('button', { name: 'Close' }))
  expect(emitted('errorButton')).toHaveLength(1)
  expect(container.textContent).toBe('')
})

it('the page-wide dialog shows what it is given until it is closed', async () => {
  vi.useRealTimers()
  const scrollTo = vi.spyOn(window, 'scrollTo').mockReturnValue()
  const Offer = defineComponent({
    props: { name: String },
    setup:
      ({ name }) =>
      () =>
        h('p', name),
  })
  render(ModalContainer)
  modal.update(Offer, { name: 'Too early' })
  modal.createModal(Offer, { name: 'Cruise' })
  await nextTick()
  const dialog = screen.getByRole('dialog')
  expect(dialog.textContent).toContain('Cruise')
  expect(scrollTo).toHaveBeenCalledOnce()
  await userEvent.click(dialog.parentElement as HTMLElement)
  expect(screen.getByRole('dialog')).toBeTruthy()
  await userEvent.click(screen.getByRole('button', { name: 'Close' }))
  expect(screen.queryByRole('dialog')).toBeNull()
})

it('a dialog is named by its heading, whose id comes from the title', async () => {
  vi.useRealTimers()
  const { emitted } = render(ModalDialog, { props: { title: 'Convert your page', show: true } })
  const dialog = screen.getByRole('dialog', { name: 'Convert your page' })
  expect(dialog.getAttribute('aria-labelledby')).toBe('Convert-your-page')
  expect(screen.getByRole('heading', { level: 1 }).textContent).toBe('Convert your page')
  await userEvent.click(screen.getByRole('button', { name: 'Close' }))
  expect(emitted('update:show')).toEqual([[false]])
})
