import { render, screen } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { expect, it, vi } from 'vitest'
import ConvertPageModal from './ConvertPageModal.vue'

it('starts the conversion of the page once, and again only after a failure', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const convert = vi.fn(() => Promise.resolve()).mockRejectedValueOnce(new Error('down'))
  const explain = () => 'Not now'
  const { emitted } = render(ConvertPageModal, { props: { modelValue: true, convert, explain } })
  const go = screen.getByRole('button', { name: 'Take me there' })
  go.click()
  go.click()
  expect((await screen.findByRole('alert')).textContent).toBe('Not now')
  expect(convert).toHaveBeenCalledTimes(1)
  expect(emitted('converted')).toBeUndefined()

  await userEvent.click(go)
  await vi.waitFor(() => expect(emitted('converted')).toHaveLength(1))
  go.click()
  expect(convert).toHaveBeenCalledTimes(2)
})
