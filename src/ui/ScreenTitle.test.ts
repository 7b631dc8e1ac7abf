import { render } from '@testing-library/vue'
import { expect, it } from 'vitest'
import ScreenTitle from './ScreenTitle.vue'

it('names the window, also after the heading has changed', async () => {
  const { rerender } = render(ScreenTitle, { slots: { default: 'Guest List' } })
  expect(document.title).toBe('Guest List · Wishvale')
  await rerender({ windowTitle: 'Guests' })
  expect(document.title).toBe('Guests · Wishvale')
  render(ScreenTitle, { props: { tag: 'h2' }, slots: { default: 'A panel' } })
  expect(document.title).toBe('Guests · Wishvale')
})
