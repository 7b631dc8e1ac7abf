import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { productAnalytics, startWebTag } from '@/platform/tracking/analytics'
import { pageSession } from '../session/session'
import { trackGAEvent, trackGAView } from './trackGA'
import { reportThenGo } from './reportThenGo'

vi.mock('@/platform/loadScript', () => ({ loadScript: vi.fn() }))
beforeEach(() => void vi.spyOn(console, 'debug').mockReturnValue())

describe('web tag and mobile plugin', () => {
  const tag = vi.fn()
  const logEvent = vi.fn()

  beforeEach(() => {
    tag.mockReset()
    logEvent.mockReset()
    vi.stubGlobal('ga', tag)
    vi.stubGlobal('cordova', { plugins: { firebase: { analytics: { logEvent } } } })
  })
  afterEach(() => void (pageSession.isApp = true))

  it('reports a screen to both in the app and a page to the tag on the web', () => {
    trackGAView('/x')
    expect(tag).toHaveBeenCalledWith('send', 'screenview', { appName: 'Wishvale', screenName: '/x' })
    expect(logEvent).toHaveBeenCalledWith('screenview', { screenName: '/x' })
    pageSession.isApp = false
    trackGAView('/x')
    expect(tag).toHaveBeenLastCalledWith('send', 'pageview', '/x')
    trackGAEvent('Balance', 'On')
    expect(tag).toHaveBeenLastCalledWith('send', 'event', 'Balance', 'On', '', 0, undefined)
    expect(logEvent).toHaveBeenCalledTimes(1)
  })

  it.each([
    ['missing', undefined],
    ['broken', () => expect.fail('the tag broke')],
  ])('sends nothing and goes on with a %s tag', (_, broken) => {
    vi.stubGlobal('ga', broken)
    trackGAView('/x')
    expect(logEvent).not.toHaveBeenCalled()
  })

  it('queues reports until the tag has loaded', () => {
    vi.stubGlobal('ga', undefined)
    startWebTag({ uaID: '', appID: 'com.wishvale.app' })
    expect(window).toHaveProperty('ga', undefined)
    startWebTag({ uaID: 'UA-1', appID: 'com.wishvale.app' })
    trackGAView('/x')
    expect(window).toHaveProperty(
      'ga.q',
      expect.arrayContaining([['send', 'screenview', { appName: 'Wishvale', screenName: '/x' }]]),
    )
    expect(logEvent).toHaveBeenCalledOnce()
  })
})

describe('report, then go', () => {
  const go = vi.fn()

  function startClient(track: (...values: unknown[]) => unknown) {
    vi.stubGlobal('mixpanel', { init: vi.fn(), track })
    productAnalytics.start('key')
  }

  beforeEach(() => {
    vi.useFakeTimers()
    go.mockReset()
  })
  afterEach(() => void vi.useRealTimers())

  it('opens the page at once without the analytics client', () => {
    reportThenGo('Checklist click', {}, go)
    expect(go).toHaveBeenCalledOnce()
  })

  it.each([
    ['returns nothing', () => undefined],
    ['fails', () => expect.fail('no connection')],
  ])('opens the page at once when the report call %s', (_, track) => {
    startClient(track)
    reportThenGo('Checklist click', {}, go)
    expect(go).toHaveBeenCalledOnce()
  })

  it('opens the page once, after the report has arrived or half a second', () => {
    let arrived = () => {}
    startClient((_event, _properties, _options, callback) => {
      arrived = callback as () => void
      return true
    })
    reportThenGo('Checklist click', {}, go)
    expect(go).not.toHaveBeenCalled()
    arrived()
    vi.runAllTimers()
    expect(go).toHaveBeenCalledTimes(1)

    reportThenGo('Checklist click', {}, go)
    vi.advanceTimersByTime(499)
    expect(go).toHaveBeenCalledTimes(1)
    vi.advanceTimersByTime(1)
    arrived()
    expect(go).toHaveBeenCalledTimes(2)
  })
})
