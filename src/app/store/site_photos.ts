import { defineStore } from 'pinia'
import { shallowReactive } from 'vue'
import type { HoneymoonModuleData, SiteModule } from '@/shell/records/site'
import { sendChange } from '../requests/changes'
import { takingTurns } from '@/shell/changes/takingTurns'
import { uploadPhoto, type FramedPhoto } from '../rules/photoUpload'
import { useDetailStore } from './detail'
import { useSiteModulesStore } from './site_modules'

export type PhotoSection = 'COVER' | 'HONEYMOON'
export type HoneymoonTexts = Pick<HoneymoonModuleData, 'destination' | 'honeymoon_description'>

async function uploadedFields(photo: FramedPhoto, key: PhotoSection) {
  const { id, urls } = await uploadPhoto(photo, key)
  return { module_image_id: id, module_image_urls: urls, module_image_overlay_opacity: photo.opacity }
}

/** The photos behind the cover and the honeymoon. Of two saved one after the other, the later one stays. */
export const useSitePhotosStore = defineStore('site_photos', () => {
  const sections = useSiteModulesStore()
  /** The newest photo of each section that is still on its way. */
  const saving = shallowReactive<Partial<Record<PhotoSection, FramedPhoto>>>({})
  const inTurn = takingTurns()

  async function showUntil(saved: Promise<unknown>, key: PhotoSection, photo?: FramedPhoto): Promise<void> {
    if (photo) saving[key] = photo
    try {
      await saved
    } finally {
      if (saving[key] === photo) delete saving[key]
    }
  }

  /** The service writes the photo into the draft itself, so other saves of the cover wait until that is known here. */
  function saveCover(cover: SiteModule<'COVER'>, photo: FramedPhoto): Promise<void> {
    const uploaded = sections.inTurn(cover, async (draft) => {
      const fields = await uploadedFields(photo, 'COVER').catch(async (error: unknown) => {
        // An upload without an answer may have been stored.
        await sections.refresh()
        throw error
      })
      const hasTitle = !draft.use_slideshow && photo.overlayText !== undefined
      return {
        ...draft,
        ...fields,
        using_converted_image: 0,
        ...(hasTitle && { message: photo.overlayText }),
      }
    })
    return showUntil(uploaded.then(sections.refresh), 'COVER', photo)
  }

  /** The texts are facts of the wedding too. Without a photo the stored one stays. */
  function saveHoneymoon(honeymoon: SiteModule<'HONEYMOON'>, texts: HoneymoonTexts, photo?: FramedPhoto) {
    const saved = inTurn(async () => {
      const fields = photo && (await uploadedFields(photo, 'HONEYMOON'))
      await sendChange('/users/resources/update-honeymoon-details', texts)
      await sections.save(honeymoon, { ...texts, ...fields })
      void useDetailStore().refresh()
    })
    return showUntil(saved, 'HONEYMOON', photo)
  }

  return { saving, saveCover, saveHoneymoon }
})
