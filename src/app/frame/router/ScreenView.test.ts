/*
 * Counts how often a routed component is set up while the address changes, to fix which changes
 * make ScreenView start a new screen. The single catch-all route matches both addresses, so
 * vue-router alone would keep the component, and a second setup call comes from ScreenView.
 */
import { render } from '@testing-library/vue'
import { expect, test, vi } from 'vitest'
import { h, nextTick } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import WvModal from '@/ui/overlays/WvModal.vue'
import ScreenView from './ScreenView.vue'

async function countScreens(from: string, to: string, draw: () => unknown = () => null): Promise<number> {
  const setup = vi.fn(() => draw)
  const routes = [{ path: '/:path(.*)', component: { setup } }]
  const router = createRouter({ history: createMemoryHistory(), routes })
  await router.push(from)
  render(ScreenView, { global: { plugins: [router] } })
  await router.push(to)
  await nextTick()
  return setup.mock.calls.length
}

test.each([
  ['/guest/rsvp-form/edit-question/5', '/guest/rsvp-form/edit-question/6', 2],
  ['/gifts/balance', '/gifts/balance?page=2#history', 1],
  ['/site', '/site/cover', 1],
  ['/site', '/sitemap', 2],
  ['/share/print-cards', '/share/print-cards/qr-code', 1],
])('from %s to %s: %i screens', async (from, to, screens) => {
  expect(await countScreens(from, to)).toBe(screens)
})

test('a link to another part of the screen closes the open dialog', async () => {
  const openDialog = () => h(WvModal, { modelValue: true })
  // With a dialog open, the move that kept the screen in the table above sets it up again.
  expect(await countScreens('/site', '/site/cover', openDialog)).toBe(2)
  expect(await countScreens('/site', '/site?from=mail', openDialog)).toBe(1)
})
