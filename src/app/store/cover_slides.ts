import { defineStore } from 'pinia'
import { computed, shallowRef, watch } from 'vue'
import { productAnalytics, tagManagerQueue } from '@/platform/tracking/analytics'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { listMoves } from '@/shell/changes/savedOrder'
import { savedTogether } from '@/shell/changes/savedTogether'
import { keepEdits } from '@/shell/forms/keepEdits'
import { isAnything, isNumber, isNumberOrNull, orElse, readAs, shape, slotsOf } from '@/shell/guards/shape'
import { isSiteImageUrls, type CoverModuleData, type SiteImageUrls } from '@/shell/records/site'
import { sendForData } from '../requests/changes'
import { uploadPhoto, type FramedPhoto, type SavingPhoto } from './shared/photoUpload'
import { useSiteModulesStore } from './site_modules'

export interface Slide {
  /** A local key, by which a response finds its slide even if that was moved meanwhile. */
  key: number
  id: number | null
  url: SiteImageUrls | null
  /** The upload or the new crop of the slide, while it is running. */
  saving?: SavingPhoto
}

const isNewSlide = shape({
  id: isNumber,
  url: isSiteImageUrls,
  uploaded_site_photo_total: isNumberOrNull,
})

/** Sent back as a whole, so the entries are not read. The pictures and the ids of slides are paired by their places. */
const areSlots = orElse(slotsOf(isAnything, null), [])

const keysOf = (slides: Slide[]) => slides.map(({ key }) => key)

/** The slides with these keys. A repeated key counts once. */
const inOrder = (slides: Slide[], keys: number[]) =>
  [...new Set(keys)].flatMap((wanted) => slides.find(({ key }) => key === wanted) ?? [])

const isPlaceholder = ({ url, saving }: Slide) => Boolean(saving) && !url

/** The cover's slideshow in the editor. A change is shown at once and reverted if it cannot be saved. */
export const useCoverSlidesStore = defineStore('cover_slides', () => {
  const sections = useSiteModulesStore()
  const slides = shallowRef<Slide[]>([])
  /** The saved slides on which the changes are based. */
  let origin: Slide[] = []
  const moves = listMoves<number>()
  let lastKey = 0
  let listSaves = 0
  let uploadedPhotoCount = 0

  /** The slides of a draft. Known ones keep their keys. */
  function slidesIn(draft?: CoverModuleData | null): Slide[] {
    const urls = readAs(draft?.slideshow_urls, areSlots, 'the pictures of slides') as Slide['url'][]
    const ids = readAs(draft?.slideshow_ids, areSlots, 'the ids of slides') as Slide['id'][]
    const known = [...slides.value, ...origin]
    const taken = new Set<number>()
    const longer: unknown[] = urls.length > ids.length ? urls : ids
    return longer.flatMap((_, place) => {
      const [id, url] = [ids[place] ?? null, urls[place] ?? null]
      if (id === null && url === null) return []
      const same = known.find(
        (slide) =>
          !taken.has(slide.key) && String(slide.id) === String(id) && slide.url?.original === url?.original,
      )
      const key = same?.key ?? ++lastKey
      taken.add(key)
      return { key, id, url }
    })
  }

  /** Resets to the saved slides, but keeps those that are being uploaded. */
  function setUpDraftSlideShowUrls(): void {
    if (listSaves > 0) return
    moves.clear()
    origin = slidesIn(sections.cover?.draft_module_data)
    const shown = origin.map((slide) => ({ ...slides.value.find(({ key }) => key === slide.key), ...slide }))
    slides.value.forEach((slide, position) => isPlaceholder(slide) && shown.splice(position, 0, slide))
    slides.value = shown
  }

  /** Merges the partner's changes. */
  function mergeWith(draft: CoverModuleData): void {
    const stored = slidesIn(draft)
    // Compared in the saved order, because only the moves tell which slides have another place.
    const unsorted = inOrder(slides.value, [...keysOf(origin), ...keysOf(slides.value)])
    const merged = keepEdits(origin, unsorted, stored)
    slides.value = inOrder(merged, moves.applyTo(keysOf(merged)))
    origin = stored
  }

  function change(key: number, fields: Partial<Slide>): void {
    slides.value = slides.value.map((slide) => (slide.key === key ? { ...slide, ...fields } : slide))
  }

  const without = (key: number) => slides.value.filter((slide) => slide.key !== key)

  const saveList = savedTogether(sections.loadAnew, () =>
    sections.save(sections.cover!, (draft) => {
      mergeWith(draft)
      const stored = slides.value.filter((slide) => !isPlaceholder(slide))
      return { slideshow_urls: stored.map(({ url }) => url), slideshow_ids: stored.map(({ id }) => id) }
    }),
  )

  /** If both partners save in the same moment, the later list lacks the other one's move, which is sent again. */
  async function settle(saving: Promise<void>): Promise<void> {
    try {
      await saving
      await sections.refresh()
      const isLast = listSaves === 1
      if (isLast && !moves.isIn(keysOf(slidesIn(sections.cover?.draft_module_data)))) await saveList()
    } catch {
      void sections.refresh()
    } finally {
      listSaves--
      setUpDraftSlideShowUrls()
    }
  }

  async function updateSlideShowUrls(list: Slide[]): Promise<void> {
    if (!sections.cover) return
    slides.value = list
    listSaves++
    const saving = saveList()
    void settle(saving)
    await saving
    productAnalytics.track('Added Photo', {
      'Total Photos Added': uploadedPhotoCount,
      'Current Photo Count': sections.cover.draft_module_data?.slideshow_urls?.length,
    })
    tagManagerQueue.push({ event: 'photo_added' })
  }

  async function add(file: File): Promise<void> {
    const key = ++lastKey
    const form = new FormData()
    form.append('image', file)
    slides.value = [...slides.value, { key, id: null, url: null, saving: { source: file } }]
    try {
      const reply = await sendForData('/users/resources/set-user-profile', form, {
        expect: isNewSlide,
        ifLost: NO_TRACE,
      })
      uploadedPhotoCount = reply.uploaded_site_photo_total ?? uploadedPhotoCount
      change(key, { id: reply.id, url: reply.url, saving: undefined })
    } catch (error) {
      slides.value = without(key)
      throw error
    }
    tagManagerQueue.push({ event: 'photo_added', method: 'set-user-profile' })
    // A new slide is saved at the end, unless it was moved during the upload.
    if (slides.value.at(-1)?.key !== key) moves.add(key, keysOf(slides.value))
    await updateSlideShowUrls(slides.value)
  }

  function reorder(moved: Slide, list: Slide[]): Promise<void> {
    moves.add(moved.key, keysOf(list))
    return updateSlideShowUrls(list)
  }

  async function crop(key: number, photo: FramedPhoto): Promise<void> {
    change(key, { saving: photo })
    try {
      const { id, urls } = await uploadPhoto(photo, 'COVER')
      change(key, { id, url: urls })
    } finally {
      change(key, { saving: undefined })
    }
    await updateSlideShowUrls(slides.value)
  }

  watch(() => sections.cover?.draft_module_data, setUpDraftSlideShowUrls, { immediate: true })

  return {
    slides,
    uploading: computed(() => slides.value.some(isPlaceholder)),
    saving: computed(() => slides.value.find(({ saving }) => saving)?.saving),
    add,
    crop,
    reorder,
    remove: (key: number) => updateSlideShowUrls(without(key)),
  }
})
