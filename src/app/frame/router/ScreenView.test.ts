import { render } from '@testing-library/vue'
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import ScreenView from './ScreenView.vue'

test.each([
  ['/guest/rsvp-form/edit-question/5', '/guest/rsvp-form/edit-question/6', 2],
  ['/gifts/balance', '/gifts/balance?page=2#history', 1],
  ['/site', '/site/cover', 1],
  ['/site', '/sitemap', 2],
  ['/share/print-cards', '/share/print-cards/qr-code', 1],
])('from %s to %s: %i screens', async (from, to, screens) => {
  const setup = vi.fn(() => () => null)
  const routes = [{ path: '/:path(.*)', component: { setup } }]
  const router = createRouter({ history: createMemoryHistory(), routes })
  await router.push(from)
  render(ScreenView, { global: { plugins: [router] } })
  await router.push(to)
  await nextTick()
  expect(setup).toHaveBeenCalledTimes(screens)
})
