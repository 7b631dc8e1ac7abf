/*
 * Opens the tabs under an address with a hash and checks which panel shows first, then after a
 * press. A matching hash wins, no hash gives the tab marked `selected`, and an unknown hash gives
 * the first tab.
 */
import { fireEvent, render, screen } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { h } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import RouteHashTab from './RouteHashTab.vue'
import RouteHashTabs from './RouteHashTabs.vue'

it.each([
  ['', 'Gift Cards'],
  ['#all-the-rest', 'All the Rest'],
  ['#unknown', 'Gifts Received'],
])('opens "%s" on %s, and changes tabs without changing the address', async (hash, first) => {
  const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/', component: {} }] })
  await router.push(`/${hash}`)
  const panes = () =>
    ['Gifts Received', 'Gift Cards', 'All the Rest'].map((name) =>
      h(RouteHashTab, { name, selected: name === 'Gift Cards' }),
    )
  render(RouteHashTabs, { slots: { default: panes }, global: { plugins: [router] } })
  // `getByRole` throws when it finds several regions, so this also checks that no second panel is
  // exposed.
  const shown = () => screen.getByRole('region').getAttribute('aria-label')

  await screen.findByRole('link', { name: first, current: true })
  expect(shown()).toBe(first)
  await fireEvent.click(screen.getByRole('link', { name: 'Gifts Received' }))
  expect(shown()).toBe('Gifts Received')
  expect(router.currentRoute.value.hash).toBe(hash)
})
