import { render, screen } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import WelcomeBack from './WelcomeBack.vue'
import { fullScreen } from './welcomeBack'

it('reloads once when the couple comes back, and goes on for the latest screen', async () => {
  const { requests } = openClassicPage()
  const callbacks = [vi.fn(), vi.fn()]
  render(WelcomeBack)
  fullScreen(callbacks[0])
  fullScreen(callbacks[1])
  await userEvent.dblClick(await screen.findByRole('button', { name: 'Continue' }))
  await vi.waitFor(() => expect(callbacks[1]).toHaveBeenCalledOnce())
  expect(callbacks[0]).not.toHaveBeenCalled()
  expect(requests).toHaveLength(1)
  expect(screen.queryByText('Welcome back!')).toBeNull()
})
