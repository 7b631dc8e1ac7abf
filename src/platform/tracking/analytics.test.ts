import { expect, it, vi } from 'vitest'
import { productAnalytics } from './analytics'

const { loadScript } = vi.hoisted(() => ({ loadScript: vi.fn() }))
vi.mock('../loadScript', () => ({ loadScript }))
vi.mock('../settings', () => ({ settings: { environment: 'production', scripts: {} } }))

it('queues events until the client is loaded', async () => {
  productAnalytics.track('Too early')
  const client = { init: vi.fn(), identify: vi.fn(), track: vi.fn(() => true) }
  let arrive = () => {}
  loadScript.mockReturnValue(new Promise<void>((resolve) => (arrive = resolve)))

  productAnalytics.start('key')
  productAnalytics.identify(4711)
  expect(productAnalytics.track('Dashboard')).toBe(false)
  vi.stubGlobal('mixpanel', client)
  arrive()
  await vi.waitFor(() => expect(productAnalytics.isStarted).toBe(true))

  expect(client.identify).toHaveBeenCalledWith('4711')
  expect(client.track).toHaveBeenCalledExactlyOnceWith('Dashboard', undefined)
  expect(productAnalytics.track('Gifts')).toBe(true)
})
