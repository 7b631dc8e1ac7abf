import { expect, it, vi } from 'vitest'
import { sectionOf, siteImage } from '@service/records/website'
import { fieldsIn, holding, photoFile } from '@tests/support/areas/photos'
import { signIn } from '@tests/support/signIn'
import { fitted } from '@/ui/photos/framing'
import { PROFILE_RATIO } from '../rules/photoUpload'
import { useCoverSlidesStore } from './cover_slides'
import { useSiteModulesStore } from './site_modules'

async function slideShow(answer?: Parameters<typeof signIn>[0], slideshow_ids = [1, 2, 502]) {
  const { service, requests } = signIn(answer)
  const draft = () => sectionOf(service.couple.website, 'COVER').draft_module_data!
  Object.assign(draft(), { slideshow_ids, slideshow_urls: ['a', 'b', 'c'].map(siteImage) })
  await useSiteModulesStore().load()
  const store = useCoverSlidesStore()
  return {
    store,
    requests,
    shown: () => store.slides.map(({ id }) => id),
    stored: () => draft().slideshow_ids,
    reverse: () => store.reorder([...store.slides].reverse()),
  }
}

it.each([
  [
    [1, 2],
    [1, 2, null],
  ],
  [
    [1, 2, 3, 4],
    [1, 2, 3, 4],
  ],
])('pairs the ids %j with three addresses', async (ids, slides) => {
  expect((await slideShow(undefined, ids)).shown()).toEqual(slides)
})

it('gives an upload the place that its slide has by then, and never saves the placeholder', async () => {
  const upload = holding('set-user-profile')
  const { store, shown, stored, reverse } = await slideShow(upload.answer)
  const adding = store.add(await photoFile())
  await Promise.all([reverse(), store.remove(store.slides[2]!.key)])
  await useSiteModulesStore().load()
  expect([shown(), stored(), store.uploading]).toEqual([[null, 502, 1], [502, 1], true])

  upload.release()
  await adding
  expect([shown(), stored(), store.uploading]).toEqual([[601, 502, 1], [601, 502, 1], false])
})

it('gives a crop to its slide after a move', async () => {
  const upload = holding('site-images')
  const { store, stored, reverse, requests } = await slideShow(upload.answer)
  const geometry = { nativeWidth: 1200, nativeHeight: 800, aspectRatio: PROFILE_RATIO }
  const photo = {
    source: '',
    geometry,
    framing: fitted(geometry),
    opacity: 0,
    isPremade: false,
    changeView: true,
  }
  const cropping = store.crop(store.slides[2]!.key, { ...photo, imageId: 502 })
  await reverse()
  upload.release()
  await cropping
  expect(stored()).toEqual([601, 2, 1])
  expect(useSiteModulesStore().cover?.draft_module_data?.module_image_id).toBe(501)
  expect(fieldsIn(requests.find(({ path }) => path.endsWith('site-images'))!.body)).toMatchObject({
    image_id: '502',
    profile: 'true',
    from_slideshow: '1',
    overlay_text: 'undefined',
  })
})

it('goes back to the saved slides when an upload or the list is not saved', async () => {
  const { store, shown, reverse } = await slideShow(({ method }) =>
    method === 'GET' ? undefined : new Response('', { status: 500 }),
  )
  await expect(store.add(await photoFile())).rejects.toThrow()
  await expect(reverse()).rejects.toThrow()
  await vi.waitFor(() => expect(shown()).toEqual([1, 2, 502]))
  expect(store.saving).toBeUndefined()
})
