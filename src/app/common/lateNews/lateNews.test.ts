import { afterEach, expect, it, vi } from 'vitest'
import { lateNews, sayWhy, showNews } from './lateNews'

afterEach(() => {
  vi.useRealTimers()
  lateNews.clear()
})

it('shows the reason for a redirect once and for a few seconds, and keeps errors until they are dismissed', () => {
  vi.useFakeTimers()
  showNews({ text: 'The import failed.', isGood: false })
  sayWhy('This guest is gone.')
  sayWhy('This guest is gone.')
  const texts = () => [...lateNews].map(({ text }) => text)
  expect(texts()).toEqual(['The import failed.', 'This guest is gone.'])
  vi.advanceTimersByTime(60_000)
  expect(texts()).toEqual(['The import failed.'])
})
