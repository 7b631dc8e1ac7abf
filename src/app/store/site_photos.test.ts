import { expect, it, vi } from 'vitest'
import { sectionOf } from '@service/records/website'
import { holding, photoFile } from '@tests/support/areas/photos'
import { signIn } from '@tests/support/signIn'
import { RefusedError } from '@/shell/failures'
import { useSiteModulesStore } from './site_modules'
import { useSitePhotosStore } from './site_photos'

const newPhoto = async () => ({
  source: await photoFile(),
  geometry: { nativeWidth: 1200, nativeHeight: 900, aspectRatio: 0.53 },
  framing: { scaleFactor: 1, offsetX: 0, offsetY: 0 },
  opacity: 0.3,
  isPremade: false,
  changeView: true,
  overlayText: 'Ana & Ben',
})

it('keeps the later of two saves of the honeymoon, also when the earlier one fails late', async () => {
  let answerLate!: (reply: Response) => void
  const late = new Promise<Response>((resolve) => (answerLate = resolve))
  let saves = 0
  signIn(({ url }) => (url.endsWith('update-honeymoon-details') && ++saves === 1 ? late : undefined))
  const sections = useSiteModulesStore()
  await sections.load()
  const save = (destination: string) =>
    useSitePhotosStore().saveHoneymoon(sections.honeymoon!, { destination, honeymoon_description: '' })

  const [earlier, later] = [save('Lisbon'), save('Kyoto')]
  await vi.waitFor(() => expect(saves).toBe(1))
  answerLate(new Response('', { status: 422 }))
  await expect(earlier).rejects.toThrow(RefusedError)
  await later
  expect(sections.honeymoon?.draft_module_data).toMatchObject({ destination: 'Kyoto' })
})

it('saves a title again that the partner has changed while the cover photo was uploaded', async () => {
  const upload = holding('site-images')
  const { service, requests } = signIn(upload.answer)
  const draft = () => sectionOf(service.couple.website, 'COVER').draft_module_data!
  const sections = useSiteModulesStore()
  await sections.load()
  const saved = useSitePhotosStore().saveCover(sections.cover!, await newPhoto())
  await vi.waitFor(() => expect(requests.at(-1)?.path).toContain('site-images'))
  draft().message = 'Theirs'
  // Browsers report when a photo is sent, and the sections are then reloaded. The client of the tests does not.
  await sections.load()
  upload.release()
  await saved
  expect(draft()).toMatchObject({ module_image_id: 601, message: 'Theirs' })
})

it('keeps the title of the partner, also if the server sends flags as texts', async () => {
  const { service } = signIn(async (request) => {
    if (!request.url.endsWith('/get-modules')) return
    const sections = await (await service.fetch(request)).text()
    return Response.json(JSON.parse(sections.replaceAll('"use_slideshow":false', '"use_slideshow":"0"')))
  })
  const cover = sectionOf(service.couple.website, 'COVER')
  cover.draft_module_data!.message = 'Theirs'
  const sections = useSiteModulesStore()
  await sections.load()
  await useSitePhotosStore().saveCover(sections.cover!, await newPhoto())
  expect(cover.draft_module_data).toMatchObject({ module_image_id: 601, message: 'Theirs' })
})
