import { render, screen } from '@testing-library/vue'
import { expect, it, onTestFinished, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { frame } from '../shell/screen/frame'
import OurRegistry from './OurRegistry.vue'
import { shown } from './showHash'

it('shows in the morning what guests and the partner have changed overnight', async () => {
  vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  const { service } = openClassicPage()
  frame.menu = 'edit'
  shown.activeComponent = 'RegistryItems'
  render(OurRegistry)
  await screen.findByText('Flights to Lisbon')
  service.couple.registry.items.find(({ name }) => name === 'Flights to Lisbon')!.numRequested = 77
  vi.setSystemTime(Date.now() + 8 * 3_600_000)
  document.dispatchEvent(new Event('visibilitychange'))
  expect(await screen.findByText(/ of 77 left/)).toBeTruthy()
})
