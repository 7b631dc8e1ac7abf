/*
 * Closes a form with `useWayBack` in a router with its history in memory, then checks where Back
 * leads. The composable needs the router and a scope, so a tiny component calls it in `setup` and
 * hands the function out.
 */
import { render } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { useWayBack } from './useWayBack'

const Page = { template: '<p />' }

// In the first case the entry before the form is /list, so the router goes back. In the second it
// is /menu, so /list replaces the form.
it.each([
  ['back to the list that opened it', ['/menu', '/list', '/form'], '/menu'],
  ['to the list in its own place', ['/menu', '/form'], '/menu'],
])('closes a form %s, once for two presses', async (_how, steps, before) => {
  const history = createMemoryHistory()
  const routes = ['/menu', '/list', '/form'].map((path) => ({ path, component: Page }))
  const router = createRouter({ history, routes })
  for (const step of steps) await router.push(step)
  // Only a real browser keeps this in its history.
  history.state.back = steps.at(-2)

  let goBackTo!: ReturnType<typeof useWayBack>
  render(
    { setup: () => void (goBackTo = useWayBack()), template: '<p />' },
    { global: { plugins: [router] } },
  )
  // The second call finds the first one under way and resolves at once. Two steps back would end
  // on /menu.
  await Promise.all([goBackTo('/list'), goBackTo('/list')])
  expect(router.currentRoute.value.path).toBe('/list')
  router.back()
  await expect.poll(() => router.currentRoute.value.path).toBe(before)
})

it('tries again after a screen that could not be loaded', async () => {
  const load = vi.fn().mockRejectedValueOnce(new Error('Offline')).mockResolvedValue(Page)
  const routes = [
    { path: '/form', component: Page },
    { path: '/list', component: load },
  ]
  const router = createRouter({ history: createMemoryHistory(), routes })
  router.onError(() => undefined)
  await router.push('/form')
  let goBackTo!: ReturnType<typeof useWayBack>
  render(
    { setup: () => void (goBackTo = useWayBack()), template: '<p />' },
    { global: { plugins: [router] } },
  )
  // This resolves although the load fails, and the failure clears the pending state. Otherwise the
  // next call would return without navigating.
  await goBackTo('/list')
  await goBackTo('/list')
  expect(router.currentRoute.value.path).toBe('/list')
})
