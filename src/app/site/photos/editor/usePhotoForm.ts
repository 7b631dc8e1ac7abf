import { computed, ref, shallowRef, toValue, watch, type Ref } from 'vue'
import { ConflictError } from '@/shell/failures'
import { useUnsavedWork } from '@/shell/forms/unsavedWork'
import { isSame, trimmed } from '@/shell/forms/values'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'
import type { FramedPhoto } from '../../../store/shared/photoUpload'
import { useSitePhotosStore, type PhotoSection } from '../../../store/site_photos'
import { useSitePage } from '../../shared/sitePage'
import { useSectionForm } from '../../sections/frame/useSectionForm'
import type { PhotoChoice } from './useEditedPhoto'

type SectionFormOptions<Texts extends object> = Parameters<typeof useSectionForm<Texts, void>>[1]

interface PhotoFormOptions<Texts extends object> extends Omit<SectionFormOptions<Texts>, 'onSaved'> {
  moduleKey: PhotoSection
  /** Gets only the texts that were edited: the partner may change the others meanwhile. */
  savePhoto: (photo: FramedPhoto, edited: Partial<Texts>) => Promise<void>
  /** Called after a save of the texts or of a photo. */
  onSaved: () => void
}

/**
 * The form of a section with a photo. Saving a photo closes the dialog at once and also saves the edited texts. If
 * the dialog is opened again before they are saved, it shows them. After an error it also offers the photo again.
 */
export function usePhotoForm<Texts extends object>(
  open: Ref<boolean | undefined>,
  { moduleKey, savePhoto, ...options }: PhotoFormOptions<Texts>,
) {
  const page = useSitePage()
  const photos = useSitePhotosStore()
  const { latest } = useLatest()
  /** The edited texts that were sent with a photo, until both are saved or have failed. */
  const edited = shallowRef<Partial<Texts>>()
  /** A photo that could not be saved, the texts typed with it, and the texts that were stored then. */
  const failed = shallowRef<{ photo?: FramedPhoto; typed: Texts; known: Texts }>()
  /** The dialog shows the photo editor in place of the section's photo. */
  const newPhoto = ref(false)
  /** The photo that the editor starts with. */
  const choice = shallowRef<PhotoChoice>()
  /** Whether a photo was chosen or cropped but not saved. Closing the dialog then asks first. */
  const hasUnsavedPhoto = ref(false)
  const isSavingPhoto = computed(() => Boolean(photos.saving[moduleKey]))

  const form = useSectionForm<Texts, void>(open, {
    ...options,
    saved: () => ({ ...options.saved(), ...edited.value }),
    isChanged: (typed, saved) => hasUnsavedPhoto.value || !isSame(trimmed(typed), trimmed(saved)),
    onSaved,
  })

  function editedTexts(): Partial<Texts> {
    const stored = options.saved()
    const names = Object.keys(stored) as (keyof Texts)[]
    const sent = edited.value ?? {}
    const isEdited = (name: keyof Texts) => name in sent || !isSame(form.formData[name], stored[name])
    return Object.fromEntries(
      names.filter(isEdited).map((name) => [name, form.formData[name]]),
    ) as Partial<Texts>
  }

  function onSaved(): void {
    edited.value = undefined
    if (failed.value) void page.showError(undefined, true)
    options.onSaved()
  }

  async function submitPhoto(photo: FramedPhoto): Promise<void> {
    if (!open.value) return
    if (Object.keys(editedTexts()).length > 0) await form.submitBeside(() => void upload(photo))
    else await upload(photo)
  }

  async function upload(photo: FramedPhoto): Promise<void> {
    const known = options.saved()
    edited.value = editedTexts()
    const sent = { ...known, ...edited.value }
    failed.value = undefined
    open.value = false
    try {
      if ((await latest(savePhoto(photo, edited.value))) === OUTDATED) return
    } catch (error) {
      // A stored photo that the partner has replaced cannot be cropped any more.
      const isGone = error instanceof ConflictError
      const typed = open.value ? { ...form.formData } : sent
      edited.value = undefined
      if (!isGone || !isSame(typed, known)) failed.value = { photo: isGone ? undefined : photo, typed, known }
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
  const isSaving = () => isSavingPhoto.value || edited.value !== undefined
  useUnsavedWork(() => isSaving() || failed.value !== undefined, { isSaving })

  return { form, newPhoto, choice, hasUnsavedPhoto, isSavingPhoto, submitPhoto }
}
