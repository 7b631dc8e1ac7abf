import userEvent from '@testing-library/user-event'
import { render, screen, waitFor } from '@testing-library/vue'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import * as device from '@/platform/device'
import * as dialogs from '@/platform/dialogs'
import * as browser from '@/platform/browser'
import * as sharing from '@/platform/sharing'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { getCaptionText } from './captions'
import * as pictures from '@/shell/fetchPicture'
import { postPin, shareInstagram, shareTwitter } from './networks'
import { pictureDate } from './pictureDate'
import ShareSocial from './ShareSocial.vue'
import { useCaption } from './useCaption'

let goto: ReturnType<typeof vi.spyOn>
beforeEach(() => {
  goto = vi.spyOn(router, 'gotoHash').mockReturnValue(true)
  vi.spyOn(router, 'replaceHash').mockImplementation((hash) => void router.gotoHash(hash))
})

const shareButton = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Share' })

describe('the picture', () => {
  it('is created once, opens the networks, and keeps the choice', async () => {
    const { service, sent } = openClassicPage()
    render(ShareSocial)
    await userEvent.click(screen.getByRole('button', { name: 'Stamp' }))
    await userEvent.click(screen.getByRole('button', { name: 'Stamp 3' }))
    await waitFor(() => expect(service.couple.classic.memeIntention).toEqual({ stamp: 3 }))
    await userEvent.dblClick(shareButton())
    const key = `${App.userData.slideshowPhotos[0]!.id}-3-1`
    await waitFor(() => expect(goto).toHaveBeenCalledWith(`share/social/choose/${key}`))
    expect(sent('memegenerate')).toHaveLength(1)
    expect(App.userData.meme.generated[key]).toContain('/uploaded/meme_')
  })

  it('needs a photo, and a reply that names no file is the error', async () => {
    openClassicPage('settled', { userData: { slideshowPhotos: [] } })
    const { unmount } = render(ShareSocial)
    expect(shareButton().disabled).toBe(true)
    unmount()
    openClassicPage('settled', {
      answer: ({ url }) =>
        url.includes('memegenerate') ? new Response('The printer is on holiday.') : undefined,
    })
    render(ShareSocial)
    await userEvent.click(shareButton())
    await screen.findByText('The printer is on holiday.')
  })

  it.each([
    ['06/21/2025', 'US', '06.21.25'],
    ['6/1/2025', 'GB', '01.06.25'],
    ['2025-06-21', 'GB', '21.06.25'],
    ['6/1/2025', 'FR', '1 June 2025'],
    ['', 'US', ''],
  ])('tells the day "%s" in %s as "%s"', (wedding_date, countrycode, shown) => {
    openClassicPage('settled', { userData: { wedding_date, isUK: countrycode === 'GB' } })
    App.userData.payments.countrycode = countrycode
    expect(pictureDate()).toBe(shown)
  })
})

it.each([
  [
    'ANNIVERSARY',
    'OTHER',
    '{"anniversary_milestone":10}',
    /our 10-year anniversary! We don’t .* meaningful way\.$/,
  ],
  ['ANNIVERSARY', 'other', 'not JSON', /celebrate our anniversary!/],
  ['ANNIVERSARY', 'boat', '{}', /meaningful way\.$/],
  [null, 'ANNIVERSARY', '{}', /meaningful way\.$/],
  ['WEDDING', 'other', '{}', /dream honeymoon!$/],
])('a caption for %s, %s, %s', (life_event, registry_type, data, text) => {
  openClassicPage('settled', { userData: { activeSite: { life_event, registry_type, data } } })
  expect(getCaptionText('content_one')).toMatch(text)
})

describe('on a phone', () => {
  const config = '1-1-1'
  function openPhone(platform: 'android' | 'ios') {
    const page = openClassicPage()
    App.userData.meme.generated[config] = 'https://pictures.example/meme_7_111.jpg'
    vi.spyOn(device, 'platformName').mockReturnValue(platform)
    vi.spyOn(device, 'isAndroid').mockReturnValue(platform === 'android')
    vi.spyOn(device, 'isIOS').mockReturnValue(platform === 'ios')
    vi.spyOn(dialogs, 'showAlert').mockResolvedValue(undefined as never)
    vi.spyOn(pictures, 'fetchPicture').mockResolvedValue('data:image/jpeg;base64,AA')
    return { ...page, store: vi.spyOn(browser, 'openOutside').mockReturnValue() }
  }

  it.each([
    [true, 1, undefined],
    [false, 0, 'https://apps.apple.com/app/instagram/id389801252'],
  ])('Instagram installed: %s', async (isInstalled, shares, storePage) => {
    const { sent, store } = openPhone('ios')
    vi.spyOn(sharing, 'isInstagramInstalled').mockResolvedValue(isInstalled)
    const share = vi.spyOn(sharing, 'shareToInstagram').mockReturnValue()
    await shareInstagram(config)
    expect(share).toHaveBeenCalledTimes(shares)
    await vi.waitFor(() => expect(sent('/BridgeSubmit/shared')).toHaveLength(shares))
    expect(store.mock.calls[0]?.[0]).toBe(storePage)
  })

  it.each([
    ['ios', false, ['share']],
    ['android', false, []],
    ['android', true, ['shareViaTwitter']],
  ] as const)('Twitter on %s, there: %s', async (platform, isThere, expected) => {
    openPhone(platform)
    vi.spyOn(sharing, 'canShareViaTwitter').mockResolvedValue(isThere)
    const calls: string[] = []
    const plugin = { share: () => calls.push('share'), shareViaTwitter: () => calls.push('shareViaTwitter') }
    vi.stubGlobal('plugins', { socialsharing: plugin })
    await shareTwitter(config)
    expect(calls).toEqual(expected)
  })

  it('a pin names the picture, the caption and the classic address', () => {
    const { store } = openPhone('ios')
    postPin(config, 'Us & you')
    const [address] = store.mock.calls[0]!
    expect(address).toContain('description=Us%20%26%20you&')
    const query = new URL(address).searchParams
    expect(Object.fromEntries(query)).toEqual({
      media: 'https://pictures.example/meme_7_111.jpg',
      description: 'Us & you',
      url: expect.stringMatching(/\/wedding\/anaandben$/),
    })
  })
})

it('only the first change of a caption adds the URL', async () => {
  openClassicPage()
  const { message, change } = useCaption(() => undefined)
  await change('H')
  expect(message.value).toMatch(/^H\nhttp.* #anaandben #Wishvale$/)
  await change('H')
  expect(message.value).toBe('H')
})
