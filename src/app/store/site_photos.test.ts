import { describe, expect, it, vi } from 'vitest'
import { watch } from 'vue'
import { sectionOf } from '@service/records/website'
import { holding, photoFile } from '@tests/support/areas/photos'
import { signIn } from '@tests/support/signIn'
import { RefusedError, type UnconfirmedError } from '@/shell/failures'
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

it.each([
  ['', false],
  [', as soon as the cover can be reloaded', true],
])('saves a title again that the partner has changed while the photo was uploaded%s', async (_, fails) => {
  const upload = holding('site-images')
  let isDown = false
  const { service, requests } = signIn((request) =>
    isDown && request.url.endsWith('/get-modules')
      ? new Response('', { status: 422 })
      : upload.answer(request),
  )
  const draft = () => sectionOf(service.couple.website, 'COVER').draft_module_data!
  const sections = useSiteModulesStore()
  await sections.load()
  const saved = useSitePhotosStore().saveCover(sections.cover!, await newPhoto())
  await vi.waitFor(() => expect(requests.at(-1)?.path).toContain('site-images'))
  draft().message = 'Theirs'
  // Browsers report when a photo is sent, and the sections are then reloaded. The client of the tests does not.
  await sections.load()
  isDown = fails
  upload.release()
  const error = await saved.catch((unconfirmed: UnconfirmedError) => unconfirmed)
  isDown = false
  await error?.lookUp?.()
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

describe('if the cover cannot be reloaded after a photo was saved', () => {
  /** A server that stores only the photo. The first `failures` reloads fail. */
  async function savePhoto(failures: number) {
    const { service } = signIn(async (request) => {
      if (request.url.endsWith('/get-modules') && draft().module_image_id === 601 && failures-- > 0)
        return new Response('', { status: 422 })
      if (!request.url.endsWith('/site-images')) return undefined
      const reply = await service.fetch(request)
      Object.assign(draft(), { message: 'Ana & Ben', use_slideshow: true })
      return reply
    })
    const draft = () => sectionOf(service.couple.website, 'COVER').draft_module_data!
    const sections = useSiteModulesStore()
    await sections.load()
    const saved = useSitePhotosStore().saveCover(sections.cover!, await newPhoto(), 'New')
    return { draft, sections, saved: saved.catch((error: UnconfirmedError) => error) }
  }

  it('keeps what the partner has changed meanwhile', async () => {
    const { draft, saved } = await savePhoto(1)
    await saved
    expect(draft()).toMatchObject({ module_image_id: 601, message: 'New', use_slideshow: true })
  })

  it('saves the title later, but never over a newer one', async () => {
    const { draft, sections, saved } = await savePhoto(2)
    const error = await saved
    await error!.lookUp!()
    expect(draft().message).toBe('New')
    await sections.change(sections.cover!, { message: 'Newer' })
    await error!.lookUp!()
    expect(draft().message).toBe('Newer')
  })
})

const STORES_TITLE = 'the photo and its title'
const ONLY_PHOTO = 'only the photo'

it.each<[stored: string, typed: string[], failing: string, shown: string[], titleRequests: number]>([
  [STORES_TITLE, ['New'], 'nothing', ['New'], 0],
  [ONLY_PHOTO, ['New'], 'nothing', ['New'], 1],
  [ONLY_PHOTO, [''], 'nothing', [''], 1],
  [ONLY_PHOTO, ['First', 'Second'], 'nothing', ['First', 'Second'], 2],
  [ONLY_PHOTO, ['New'], '/site-images', ['New'], 1],
  [ONLY_PHOTO, ['New'], '/get-modules', ['New'], 1],
  [ONLY_PHOTO, ['New'], '/', ['New'], 1],
  [ONLY_PHOTO, ['New'], '/site-modules/', [], 1],
])(
  'stores a title with its cover photo, and shows no other meanwhile: server stores %s, typed %j, %s fails',
  async (stored, typed, failing, shown, titleRequests) => {
    let isUploaded = false
    const { service, requests } = signIn(async (request) => {
      let reply: Response | undefined
      const isUpload = request.url.endsWith('/site-images')
      if (isUpload) {
        const former = title()
        reply = await service.fetch(request)
        if (stored === ONLY_PHOTO) draft().message = former
        isUploaded = true
      }
      const hasFailed = isUploaded && request.url.includes(failing)
      return hasFailed ? new Response('', { status: isUpload ? 500 : 422 }) : reply
    })
    const draft = () => sectionOf(service.couple.website, 'COVER').draft_module_data!
    const sections = useSiteModulesStore()
    await sections.load()
    const title = () => sections.cover?.draft_module_data?.message
    const titles = [title()]
    watch(title, (now) => titles.push(now), { flush: 'sync' })

    const photos = await Promise.all(typed.map(newPhoto))
    const saves = photos.map((photo, at) => useSitePhotosStore().saveCover(sections.cover!, photo, typed[at]))
    const outcomes = await Promise.allSettled(saves)
    isUploaded = false
    const areMade = outcomes.map(
      (outcome) => outcome.status === 'fulfilled' || (outcome.reason as UnconfirmedError).lookUp?.(),
    )
    expect(await Promise.all(areMade)).toEqual(typed.map(() => shown.length > 0 || undefined))
    expect(titles).toEqual(['Ana & Ben', ...shown])
    expect(draft()).toMatchObject({ module_image_id: 600 + typed.length, message: titles.at(-1) })
    expect(requests.filter(({ method }) => method === 'PUT')).toHaveLength(titleRequests)
  },
)
