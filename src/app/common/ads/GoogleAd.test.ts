import { render } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { loadScript } from '@/platform/loadScript'
import { settings } from '@/platform/settings'
import { WV } from '@/shell/session/wv'
import GoogleAd from './GoogleAd.vue'

vi.mock('@/platform/loadScript', () => ({ loadScript: vi.fn(() => Promise.resolve()) }))

beforeEach(() => {
  vi.mocked(loadScript).mockClear()
  Object.assign(settings, { adAccount: '1', environment: 'production' })
})

function prepareTag() {
  const service = { enableSingleRequest: vi.fn(), setTargeting: vi.fn() }
  const commands: (() => void)[] = []
  const tag = {
    cmd: commands,
    defineSlot: vi.fn(() => ({ addService: vi.fn() })),
    pubads: () => service,
    enableServices: vi.fn(),
    display: vi.fn(),
    destroySlots: vi.fn(),
  }
  vi.stubGlobal('googletag', tag)
  const run = () => commands.splice(0).forEach((command) => command())
  return { tag, run, targeting: () => Object.fromEntries(service.setTargeting.mock.calls) }
}

const props = { unit: 'unit', id: 'ad-unit', width: 300, height: 250 }

it.each([
  [
    { env: 'prod', balance: true, has_flex_fund: true, site: 'WISHVALE_UK' },
    { env: 'prod', balance: 'true', site: 'WVUK' },
  ],
  [
    { env: 'prod', balance: false, has_flex_fund: true, site: 'OTHER' },
    { env: 'prod', site: 'OTHER' },
  ],
])('passes %o to the ad service', (session, expected) => {
  Object.assign(WV, session)
  const { tag, run, targeting } = prepareTag()
  const { unmount } = render(GoogleAd, { props })
  run()
  expect(targeting()).toEqual(expected)
  expect(tag.defineSlot).toHaveBeenCalledExactlyOnceWith('/1/unit', [300, 250], 'ad-unit')
  expect(tag.display).toHaveBeenCalledExactlyOnceWith('ad-unit')
  unmount()
  expect(tag.destroySlots).toHaveBeenCalledOnce()
  expect(loadScript).toHaveBeenCalledOnce()
})

it('loads no ad service without an account', () => {
  Object.assign(settings, { adAccount: '' })
  const { tag } = prepareTag()
  render(GoogleAd, { props }).unmount()
  expect(tag.cmd).toEqual([])
  expect(loadScript).not.toHaveBeenCalled()
})

it('renders nothing if the page was left before the ad service has loaded', () => {
  const { tag, run } = prepareTag()
  render(GoogleAd, { props }).unmount()
  run()
  expect(tag.defineSlot).not.toHaveBeenCalled()
})
