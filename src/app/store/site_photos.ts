import { defineStore } from 'pinia'
import { shallowReactive } from 'vue'
import { onceMade } from '@/shell/changes/onceMade'
import { holdsFields } from '@/shell/changes/traces'
import { takingTurns } from '@/shell/changes/takingTurns'
import { ConflictError, UnconfirmedError } from '@/shell/failures'
import { isSet } from '@/shell/guards/shape'
import type { CoverModuleData, HoneymoonModuleData, SiteImage, SiteModule } from '@/shell/records/site'
import { sendChange } from '../requests/changes'
import { uploadPhoto, type FramedPhoto } from './shared/photoUpload'
import { useDetailStore } from './detail'
import { useSiteModulesStore } from './site_modules'

export type PhotoSection = 'COVER' | 'HONEYMOON'
export type HoneymoonTexts = Pick<HoneymoonModuleData, 'destination' | 'honeymoon_description'>

export const PHOTO_REPLACED =
  'The photo has been replaced in the meantime, so your changes to it were not saved.'

const fieldsOf = ({ id, urls }: SiteImage, { opacity }: FramedPhoto) => ({
  module_image_id: id,
  module_image_urls: urls,
  module_image_overlay_opacity: opacity,
})

/** The photos of the cover and of the honeymoon. If two are saved in succession, the later one stays. */
export const useSitePhotosStore = defineStore('site_photos', () => {
  const sections = useSiteModulesStore()
  /** The newest photo that is being saved, by section. */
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

  /**
   * Call it with the sections just loaded, unless an earlier photo is still being saved. The server adds the photo to
   * the draft, so other changes of the cover wait until the draft is reloaded. `newTitle` is missing if the title was
   * not edited.
   */
  function saveCover(cover: SiteModule<'COVER'>, framed: FramedPhoto, newTitle?: string): Promise<void> {
    const saved = () => sections.cover?.draft_module_data ?? {}
    let formerTitle = ''
    let title = newTitle
    const upload = async (draft: CoverModuleData): Promise<CoverModuleData> => {
      const isStoredPhoto = typeof framed.source === 'string'
      if (isStoredPhoto && Number(framed.imageId) !== Number(draft.module_image_id))
        throw new ConflictError(PHOTO_REPLACED)
      const hasTitle = !isSet(draft.use_slideshow) && framed.overlayText !== undefined
      formerTitle = draft.message ?? ''
      const photo = { ...framed, ...(hasTitle && { overlayText: newTitle ?? formerTitle }) }
      const isMade = () => saved().module_image_id !== draft.module_image_id
      const image = await uploadPhoto(photo, 'COVER', { reload: sections.load, isMade }, sections.refresh)
      // The partner may have changed the title while the photo was on its way.
      title ??= saved().message ?? ''
      await sections.refresh()
      // The title is saved with the rest of the draft, which the partner may have changed, too.
      if (title !== formerTitle && sections.isOutdated)
        await sections.load().catch((error: unknown) => {
          throw new UnconfirmedError(error, sections.load)
        })
      return withTitle({
        ...saved(),
        ...(sections.isOutdated && image && { ...fieldsOf(image, photo), using_converted_image: 0 }),
      })
    }
    /**
     * Some servers store only the photo. Others also store the title that was sent with it, in place of the partner's. Any
     * other title is newer.
     */
    const withTitle = async (stored: CoverModuleData): Promise<CoverModuleData> =>
      (stored.message ?? '') === formerTitle && title !== formerTitle
        ? sections.sendDraft(cover, { message: title })(stored)
        : stored
    const titleFollows = () => title !== undefined && sections.inTurn(cover, withTitle)
    const isSaved = sections
      .inTurn(cover, upload, !saving.COVER)
      // A later reload may show that the photo was saved after all.
      .catch((error: unknown) => onceMade(Promise.reject<void>(error), titleFollows))
    return showUntil(isSaved, 'COVER', framed)
  }

  /** The texts are also part of the wedding's details. Without a new photo the stored one stays, as do other texts. */
  function saveHoneymoon(
    honeymoon: SiteModule<'HONEYMOON'>,
    edited: Partial<HoneymoonTexts>,
    photo?: FramedPhoto,
  ) {
    const saved = inTurn(async () => {
      const fields = photo && fieldsOf(await uploadPhoto(photo, 'HONEYMOON'), photo)
      // An upload takes time, and the partner may have changed the texts meanwhile.
      if (photo) await sections.loadAnew()
      const { destination = '', honeymoon_description = '' } = sections.honeymoon?.draft_module_data ?? {}
      const texts = { destination, honeymoon_description, ...edited }
      const isSent = sendChange('/users/resources/update-honeymoon-details', texts, {
        ifLost: holdsFields(sections.load, () => sections.honeymoon?.draft_module_data ?? {}, texts),
      })
      await onceMade(isSent, () => sections.save(honeymoon, { ...edited, ...fields }))
      void useDetailStore().refresh()
    })
    return showUntil(saved, 'HONEYMOON', photo)
  }

  return { saving, saveCover, saveHoneymoon }
})
