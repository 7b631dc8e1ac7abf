import { computed, ref, shallowRef, toValue, watch, type Ref } from 'vue'
import { ConflictError } from '@/shell/failures'
import { useUnsavedWork } from '@/shell/forms/unsavedWork'
import { NOTHING_TO_REFRESH } from '@/shell/forms/useForm'
import { isSame } from '@/shell/forms/values'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'
import type { CoverModuleData } from '@/shell/records/site'
import type { FramedPhoto } from '../../../store/shared/photoUpload'
import { PHOTO_REPLACED, useSitePhotosStore, type PhotoSection } from '../../../store/site_photos'
import { useSitePage } from '../../shared/sitePage'
import { useSectionForm } from '../../sections/frame/useSectionForm'
import { NEW_PHOTO, unsavedPhotoIn } from './unsavedPhoto'
import type { PhotoChoice } from './useEditedPhoto'

type WithPhoto<Texts> = Texts & { photo: number | string }

type SectionFormOptions<Texts extends object> = Parameters<typeof useSectionForm<Texts, void>>[1]

interface PhotoFormOptions<Texts extends object> extends Pick<
  SectionFormOptions<Texts>,
  'friendlyName' | 'saved' | 'check'
> {
  moduleKey: PhotoSection
  /** The section's content, with the stored photo. */
  content: () => CoverModuleData
  /** Gets only the texts that were edited: the partner may change the others meanwhile. */
  save: (edited: Partial<Texts>, photo?: FramedPhoto) => Promise<void>
  /** Called after a save of the texts or of a photo. */
  onSaved: () => void
}

/**
 * The form of a section with a photo. Saving a photo closes the dialog before the upload and also saves the edited
 * texts. If the dialog is opened again before they are saved, it shows them. After an error it also offers the photo
 * again.
 */
export function usePhotoForm<Texts extends object>(
  open: Ref<boolean | undefined>,
  { moduleKey, content, ...options }: PhotoFormOptions<Texts>,
) {
  const page = useSitePage()
  const photos = useSitePhotosStore()
  const { latest } = useLatest()
  /** The edited texts that were sent with a photo, until both are saved or have failed. */
  const sent = shallowRef<Partial<Texts>>()
  /** A photo that could not be saved, what was typed with it, and what was stored then. */
  const failed = shallowRef<{ photo?: FramedPhoto; typed: WithPhoto<Texts>; known: WithPhoto<Texts> }>()
  /** The dialog shows the photo editor in place of the section's photo. */
  const newPhoto = ref(false)
  /** The photo that the editor starts with. */
  const choice = shallowRef<PhotoChoice>()
  const isSavingPhoto = computed(() => Boolean(photos.saving[moduleKey]))
  /** The stored photo is being cropped again, which is not possible any more once it has been replaced. */
  let isCrop = false

  const storedPhoto = () => content().module_image_id || content().module_image_urls?.original || ''
  const stored = (): WithPhoto<Texts> => ({ ...options.saved(), photo: storedPhoto() })

  const form = useSectionForm<WithPhoto<Texts>, void>(open, {
    friendlyName: options.friendlyName,
    check: options.check as (typed: WithPhoto<Texts>) => object,
    saved: () => ({ ...stored(), ...sent.value }),
    whenReplaced: (fields) => (isCrop && fields.includes('photo') ? PHOTO_REPLACED : undefined),
    save: (_, edited) => options.save(textsIn(edited)),
    onSaved,
  })

  /** Whether a photo was chosen or cropped but not saved. Closing the dialog then asks first. */
  const hasUnsavedPhoto = unsavedPhotoIn(form.formData, storedPhoto)

  /** Includes the texts that were sent with an earlier photo, because that can still fail. */
  function textsIn(edited: Partial<WithPhoto<Texts>>, earlier = sent.value): Partial<Texts> {
    const texts = { ...earlier, ...edited }
    delete texts.photo
    return texts
  }

  function onSaved(): void {
    sent.value = undefined
    if (failed.value) void page.showError(undefined, true)
    options.onSaved()
  }

  async function submitPhoto(photo: FramedPhoto): Promise<void> {
    if (!open.value) return
    isCrop = typeof photo.source === 'string'
    const earlier = sent.value
    const replacesOwn = isSavingPhoto.value
    const start = (_: unknown, edited: Partial<WithPhoto<Texts>>) => {
      const known = replacesOwn ? undefined : stored()
      sent.value = textsIn(edited, earlier)
      failed.value = undefined
      open.value = false
      const saving = options.save(sent.value, photo)
      void report(saving, photo, known)
      return saving
    }
    // While an own photo is being saved, there is nothing to warn of. A reload would last until it is saved.
    await form.submitBeside(start, replacesOwn ? NOTHING_TO_REFRESH : undefined)
  }

  /** `before` is missing if an earlier photo was still being saved then. */
  async function report(saving: Promise<void>, photo: FramedPhoto, before?: WithPhoto<Texts>): Promise<void> {
    try {
      if ((await latest(saving)) === OUTDATED) return
    } catch (error) {
      const known = before ?? stored()
      const isGone = error instanceof ConflictError
      const typed = { ...(open.value ? form.formData : { ...known, ...sent.value }) } as WithPhoto<Texts>
      if (!isGone) typed.photo = NEW_PHOTO
      sent.value = undefined
      if (!isSame(typed, known)) failed.value = { photo: isGone ? undefined : photo, typed, known }
      // In an open dialog, the photo is offered again at once.
      if (await page.showError(error, !open.value)) failed.value = undefined
      return
    }
    page.showSaved(toValue(options.friendlyName))
    onSaved()
  }

  watch(open, (isOpen) => {
    if (isOpen) return
    newPhoto.value = false
    choice.value = undefined
  })
  watch([open, failed], () => {
    if (!open.value || !failed.value) return
    // While only texts are being saved, the dialog is about to close. The photo is offered when it opens again.
    if (form.isSubmitting && !newPhoto.value) return
    const { photo, typed, known } = failed.value
    failed.value = undefined
    form.resume(known, typed)
    if (!photo || newPhoto.value) return
    choice.value = photo
    newPhoto.value = true
  })
  const isSaving = () => isSavingPhoto.value || sent.value !== undefined
  useUnsavedWork(() => isSaving() || failed.value !== undefined, { isSaving })

  return { form, newPhoto, choice, hasUnsavedPhoto, isSavingPhoto, submitPhoto }
}
