import userEvent from '@testing-library/user-event'
import { render, screen, waitFor } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { setPageGlobal } from '@/platform/pageGlobals'
import * as outside from '@/platform/services/instagram'
import { router } from '../../../shell/navigation/router'
import { flash } from '../../../shell/navigation/wayBack'
import { tempImage } from '../tempImage'
import Facebook from './Facebook.vue'
import FacebookAlbum from './FacebookAlbum.vue'
import GoogleImageSearch from './GoogleImageSearch.vue'
import Instagram from './Instagram.vue'
import { instagram } from './instagramSignIn'

const goneTo = vi.fn<(hash: string) => true>(() => true)
type GraphReplies = Record<string, unknown>

function at(recognizedPath: string, argument = ''): void {
  const hash = [recognizedPath, argument].filter(Boolean).join('/')
  Object.assign(router, { hash, hashList: hash.split('/'), recognizedPath, argument })
}

/** Replaces Facebook's global object. The keys are parts of the requested paths. */
function playFacebook(replies: GraphReplies, login = vi.fn()): void {
  const api = (path: string, done: (reply: unknown) => void) =>
    done(Object.entries(replies).find(([part]) => path.includes(part))?.[1])
  setPageGlobal('FB', { init: vi.fn(), login, api })
}

beforeEach(() => {
  goneTo.mockClear()
  vi.spyOn(router, 'gotoHash').mockImplementation(goneTo)
  vi.spyOn(router, 'replaceHash').mockImplementation((hash) => void goneTo(hash))
  setPageGlobal('FB', undefined)
  Object.assign(flash, { AddImageError: undefined })
  instagram.access_token = ''
})

it('fetches a photo of an album once, and keeps the item that it is for', async () => {
  const { sent } = openClassicPage()
  playFacebook({ 'a%20b/photos': { data: [{ id: '1', picture: 'https://fb.example/1_t.jpg', source: 'https://fb.example/1.jpg' }] } }) // prettier-ignore
  at('edit/regitems/edit/add_image/fb_album', 'a%20b/77')
  render(FacebookAlbum)
  await userEvent.dblClick(await screen.findByRole('button', { name: 'Photo 1' }))
  await waitFor(() => expect(goneTo).toHaveBeenCalledWith('edit/regitems/edit/edit_image/a%20b/77'))
  expect(sent('item-image-temp')).toHaveLength(1)
  expect(tempImage.value?.files[0]?.url).toMatch(/\.jpg$/)
  await userEvent.click(screen.getByRole('button', { name: 'Back' }))
  expect(goneTo).toHaveBeenLastCalledWith('edit/regitems/edit/add_image/facebook/77')
})

const granted = { data: [{ permission: 'user_photos', status: 'granted' }] }

it.each<[string, GraphReplies, string]>([
  ['no albums', { albums: { data: [] }, permissions: granted }, 'No pictures here.'],
  [
    'no permission',
    { albums: { data: [] }, permissions: { data: [] } },
    'Allow Wishvale to see your Facebook photos.',
  ],
  ['a lost session', { albums: { error: {} } }, 'Allow Wishvale to see your Facebook photos.'],
])('distinguishes %s', async (_, replies, text) => {
  openClassicPage()
  playFacebook(replies)
  at('edit/photos/add/facebook')
  render(Facebook)
  await screen.findByText(text)
  expect(goneTo).not.toHaveBeenCalled()
})

it.each([
  ['edit/photos/add/facebook', '', 'edit/photos/add'],
  ['edit/regitems/edit/add_image/facebook', '77', 'edit/regitems/edit/add_image/77'],
])('returns from %s to the chooser when Facebook cannot be reached', async (path, argument, chooser) => {
  openClassicPage()
  at(path, argument)
  render(Facebook)
  await waitFor(() => expect(goneTo).toHaveBeenCalledWith(chooser))
  expect(flash.AddImageError).toBe('We could not get your photos from Facebook.')
})

it('asks to sign in again when the Instagram session has ended, and gives up on anything else', async () => {
  openClassicPage()
  instagram.access_token = 'old'
  at('design/add_cover/instagram')
  const read = vi.spyOn(outside, 'readInstagramPictures')
  read.mockRejectedValueOnce(new outside.InstagramSignInNeeded())
  const first = render(Instagram)
  await screen.findByRole('button', { name: 'Retry' })
  first.unmount()
  read.mockRejectedValueOnce(new Error('down'))
  render(Instagram)
  await waitFor(() => expect(goneTo).toHaveBeenCalledWith('design/add_cover'))
})

it.each([
  ['edit/regitems/edit/add_image', '/SendInfo/itemimagesexternal?j=1', 'edit/regitems/edit/edit_image/77'],
  ['share/updates/new/update_picture', '/BridgeSubmit/photoupdateexternal', 'share/updates/new'],
])('imports a picture from Instagram below %s through %s', async (chooser, path, next) => {
  const { sent } = openClassicPage()
  instagram.access_token = 'token'
  const picture = 'https://instagram.example/1.jpg'
  vi.spyOn(outside, 'readInstagramPictures').mockResolvedValue([{ id: '1', thumbnail: picture, picture }])
  at(`${chooser}/instagram`, '77')
  render(Instagram)
  await userEvent.click(await screen.findByRole('button', { name: 'Photo 1' }))
  await waitFor(() => expect(goneTo).toHaveBeenCalledWith(next))
  expect(sent('external')).toMatchObject([{ path }])
})

it('searches for trimmed words, and shows the messages of the search', async () => {
  const { sent } = openClassicPage('settled', {
    answer: ({ url }) => (url.includes('q=rude') ? Response.json({ error: 'Not that.' }) : undefined),
  })
  at('edit/regitems/add/custom/add_image/web_search')
  render(GoogleImageSearch)
  const field = screen.getByRole('searchbox')
  await userEvent.type(field, '  {Enter}')
  expect(sent('itemimagesearch')).toEqual([])
  await userEvent.type(field, 'rude {Enter}')
  await screen.findByText('Not that.')
  await userEvent.clear(field)
  await userEvent.type(field, 'boat{Enter}')
  await userEvent.click(await screen.findByRole('button', { name: 'Photo 9' }))
  await waitFor(() => expect(goneTo).toHaveBeenCalledWith('edit/regitems/add/custom/edit_image'))
})
