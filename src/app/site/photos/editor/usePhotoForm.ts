import { computed, ref, shallowRef, toValue, watch, type Ref } from 'vue'
import { useUnsavedWork } from '@/shell/forms/unsavedWork'
import { isSame, trimmed } from '@/shell/forms/values'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'
import type { FramedPhoto } from '../../../store/shared/photoUpload'
import { useSitePhotosStore, type PhotoSection } from '../../../store/site_photos'
import { useSitePage } from '../../shared/sitePage'
import { useSectionForm } from '../../sections/frame/useSectionForm'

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
 * the dialog is opened again before they are saved, or after an error, it shows them.
 */
export function usePhotoForm<Texts extends object>(
  open: Ref<boolean | undefined>,
  { moduleKey, savePhoto, ...options }: PhotoFormOptions<Texts>,
) {
  const page = useSitePage()
  const photos = useSitePhotosStore()
  const { latest } = useLatest()
  /** The edited texts that were sent with a photo and are not saved yet. */
  const edited = shallowRef<Partial<Texts>>({})
  /** The dialog shows the photo editor in place of the section's photo. */
  const newPhoto = ref(false)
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
    const isEdited = (name: keyof Texts) => name in edited.value || !isSame(form.formData[name], stored[name])
    return Object.fromEntries(
      names.filter(isEdited).map((name) => [name, form.formData[name]]),
    ) as Partial<Texts>
  }

  function onSaved(): void {
    edited.value = {}
    options.onSaved()
  }

  async function submitPhoto(photo: FramedPhoto): Promise<void> {
    if (!open.value) return
    edited.value = editedTexts()
    open.value = false
    try {
      if ((await latest(savePhoto(photo, edited.value))) === OUTDATED) return
    } catch (error) {
      return page.showError(error)
    }
    page.showSaved(toValue(options.friendlyName))
    onSaved()
  }

  watch(open, (isOpen) => {
    if (isOpen) return
    newPhoto.value = false
    if (!isSavingPhoto.value) edited.value = {}
  })
  useUnsavedWork(() => isSavingPhoto.value)

  return { form, newPhoto, hasUnsavedPhoto, isSavingPhoto, submitPhoto }
}
