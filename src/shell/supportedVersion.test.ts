import { describe, expect, it, vi } from 'vitest'
import { checkSupportedVersion, isAppSupported } from './supportedVersion'

describe('the supported version', () => {
  it.each([
    [['1', '30', '0'], false],
    [[1, 29, 5], true],
    [[1, 29, 4, 9], true],
    [[2], false],
    [[1], true],
    [[1, 29, 5, 1], true],
    [['', 30], true],
    [['x', 30], false],
  ])('with %j as the oldest one makes 1.29.5 supported: %s', (oldest, supported) => {
    expect(isAppSupported(oldest, '1.29.5')).toBe(supported)
  })

  it.each([
    ['an older build', 200, { data: { version: [1, 30] } }, 1],
    ['this build', 200, { data: { version: [1, 29, 5] } }, 0],
    ['a reply without a version', 200, { data: {} }, 0],
    ['a broken reply', 200, 'down for maintenance', 0],
    ['a failure', 500, { data: { version: [1, 30] } }, 0],
  ])('offers the update for %s only when it is needed', async (_, status, reply, offers) => {
    vi.stubGlobal('fetch', async () => Response.json(reply, { status }))
    const open = vi.fn()
    vi.stubGlobal('cordova', { InAppBrowser: { open } })
    vi.stubGlobal('device', { platform: 'Android' })
    const confirm = vi.fn((_message: string, done: (button: number) => void) => done(1))
    Object.assign(navigator, { notification: { confirm } })
    await checkSupportedVersion()
    expect(confirm).toHaveBeenCalledTimes(offers)
    expect(open).toHaveBeenCalledTimes(offers)
    if (offers) expect(open).toHaveBeenCalledWith(expect.stringMatching(/^market:/), '_system')
  })
})
