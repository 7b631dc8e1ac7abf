/*
 * Runs the cover slideshow store against a local service and compares what it shows with what is
 * stored there. Each test goes through `slideShow`, which signs in and loads the site modules
 * before it creates the slides store. Uploads are held back or refused, and the service's images
 * are changed directly to play the partner, so that edits overlap with saves or with changes from
 * elsewhere. The service starts with the ids 603, 601, 602, in that order.
 */
import { expect, it, vi } from 'vitest'
import { createCouple } from '@service/records/couple'
import { sectionsReply } from '@service/records/replies'
import { siteImage } from '@service/records/website'
import { fieldsIn, holding, photoFile } from '@tests/support/areas/photos'
import { untilQuiet } from '@tests/support/localService'
import { signIn } from '@tests/support/signIn'
import { fitted } from '@/ui/photos/framing'
import { PROFILE_RATIO } from './shared/photoUpload'
import { useCoverSlidesStore } from './cover_slides'
import { useSiteModulesStore } from './site_modules'

async function slideShow(answer?: Parameters<typeof signIn>[0]) {
  const { service, requests } = signIn(answer)
  await useSiteModulesStore().load()
  const store = useCoverSlidesStore()
  function move(from: number, to: number) {
    const slides = [...store.slides]
    const [slide] = slides.splice(from, 1)
    slides.splice(to, 0, slide!)
    return store.reorder(slide!, slides)
  }
  return {
    store,
    requests,
    service,
    shown: () => store.slides.map(({ id }) => id),
    stored: () => service.couple.images.map(({ id }) => id),
    // Each move builds on the one before, because `reorder` sets the slides before it first waits:
    // 603, 601, 602 becomes 602, 603, 601 and then 602, 601, 603. The saves overlap.
    reverse: () => Promise.all(store.slides.map((_, place) => move(store.slides.length - 1, place))),
    move,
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
  [{ 0: 1, 2: 3, 4: 5 }, [1, null, 3, 5]],
])('pairs the ids %j with three addresses', async (slideshow_ids, slides) => {
  const draft_module_data = { slideshow_ids, slideshow_urls: ['a', 'b', 'c'].map(siteImage) }
  const sections = sectionsReply(createCouple()).map((section) => ({ ...section, draft_module_data }))
  const { shown } = await slideShow(({ url }) =>
    url.endsWith('/get-modules') ? Response.json(sections) : undefined,
  )
  expect(shown()).toEqual(slides)
})

it('saves an upload at the current position of its slide, and never saves the placeholder', async () => {
  const upload = holding('set-user-profile')
  const { store, shown, stored, reverse } = await slideShow(upload.answer)
  const adding = store.add(await photoFile())
  // With the placeholder, the reversed order is null, 602, 601, 603, so 601 is at place 2 by the
  // time its key is read.
  await Promise.all([reverse(), store.remove(store.slides[2]!.key)])
  // A reload during the upload must neither drop the placeholder nor move it from the front.
  await useSiteModulesStore().load()
  expect([shown(), stored(), store.uploading]).toEqual([[null, 602, 603], [602, 603], true])

  upload.release()
  await adding
  expect([shown(), stored(), store.uploading]).toEqual([[610, 602, 603], [610, 602, 603], false])
})

it('assigns a crop to the right slide after a move', async () => {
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
  // Not awaited, so that the slide moves from place 2 to place 0 while its crop is still
  // uploading. The result has to find it by key.
  const cropping = store.crop(store.slides[2]!.key, { ...photo, imageId: 602 })
  await reverse()
  upload.release()
  await cropping
  expect(stored()).toEqual([610, 601, 603])
  expect(useSiteModulesStore().cover?.draft_module_data?.module_image_id).toBe(501)
  expect(fieldsIn(requests.find(({ path }) => path.endsWith('site-images'))!.body)).toMatchObject({
    image_id: '602',
    profile: 'true',
    from_slideshow: '1',
    overlay_text: 'undefined',
  })
})

it('restores the saved slides if an upload or the list could not be saved', async () => {
  const { store, shown, reverse } = await slideShow(({ method }) =>
    method === 'GET' ? undefined : new Response('', { status: 500 }),
  )
  await expect(store.add(await photoFile())).rejects.toThrow()
  await expect(reverse()).rejects.toThrow()
  // `Promise.all` rejects at the first failure, while other saves may still be running. The slides
  // are reset only when the last of them has ended.
  await vi.waitFor(() => expect(shown()).toEqual([603, 601, 602]))
  expect(store.saving).toBeUndefined()
})

it('keeps the slides that the partner has added, moved and deleted on another phone', async () => {
  const { store, shown, stored, reverse, service } = await slideShow()
  const [third, first, second] = service.couple.images
  // The partner has put 602 first and replaced 601 by 699, while the store still shows 603, 601,
  // 602.
  service.couple.images = [second!, { ...first!, id: 699 }, third!]
  await store.add(await photoFile())
  expect([shown(), stored()]).toEqual([
    [602, 699, 603, 610],
    [602, 699, 603, 610],
  ])

  // A load that is still running could miss what the partner does next.
  await untilQuiet()
  service.couple.images = service.couple.images.filter(({ id }) => id !== 699)
  await store.remove(store.slides[3]!.key)
  expect([shown(), stored()]).toEqual([
    [602, 603],
    [602, 603],
  ])
  await untilQuiet()
  service.couple.images.push({ ...first!, id: 698 })
  await reverse()
  expect(stored()).toEqual([603, 602, 698])
})

it('moves the slide that was moved here, not the neighbour that it has passed', async () => {
  const { move, shown, stored, service } = await slideShow()
  const [first, second, third] = service.couple.images
  service.couple.images = [first!, third!, second!]
  // Moves 601 to the front of the partner's 603, 602, 601. Had the change been read as 603
  // stepping behind 601, the result would be 602, 601, 603.
  await move(1, 0)
  expect([shown(), stored()]).toEqual([
    [601, 603, 602],
    [601, 603, 602],
  ])
})
