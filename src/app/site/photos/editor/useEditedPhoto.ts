import { computed, ref, shallowRef } from 'vue'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'
import { isSame } from '@/shell/forms/values'
import { fitted, type Framing } from '@/ui/photos/framing'
import type { FramedPhoto } from '../../../store/shared/photoUpload'
import { usePremadeCoversStore } from '../../../store/premade_covers'
import { photoAddress } from '../photoAddress'

/** The photo to load in the editor: a ready-made cover, a stored photo to crop again, or one that was not saved. */
export type PhotoChoice = { coverImage: string } | { imageId?: number | null; original: string } | FramedPhoto

type LoadedPhoto = Pick<FramedPhoto, 'source' | 'geometry' | 'isPremade'>

/** The displayed size: browsers rotate photos as the camera has recorded. */
async function imageDimensions(source: Blob | string) {
  const image = new Image()
  const address = typeof source === 'string' ? source : URL.createObjectURL(source)
  try {
    await new Promise((onload, onerror) => Object.assign(image, { onload, onerror, src: address }))
  } finally {
    if (address !== source) URL.revokeObjectURL(address)
  }
  if (!image.naturalWidth || !image.naturalHeight) throw new RangeError('The picture has no size')
  return { nativeWidth: image.naturalWidth, nativeHeight: image.naturalHeight }
}

/** The photo in the editor. If two are loading, the one that was chosen last is shown. */
export function useEditedPhoto(aspectRatio: number, onFailure: (source: Blob | string) => void) {
  const photo = shallowRef<LoadedPhoto>()
  const framing = shallowRef<Framing>({ scaleFactor: 1, offsetX: 0, offsetY: 0 })
  const loading = ref(false)
  /** The initial framing of a stored photo. Until it changes, there is nothing to save. */
  const storedFraming = shallowRef<Framing>()
  /** Sent with every later upload, even of another file. */
  const origin: Pick<FramedPhoto, 'imageId' | 'coverImage'> = {}
  const { latest, forget } = useLatest()

  async function measured(source: Blob | string, isPremade = false): Promise<LoadedPhoto> {
    return { source, isPremade, geometry: { ...(await imageDimensions(source)), aspectRatio } }
  }

  async function show(coming: Promise<LoadedPhoto>, source: Blob | string, isStored = false): Promise<void> {
    loading.value = true
    const loaded = await latest(coming).catch(() => undefined)
    if (loaded === OUTDATED) return
    loading.value = false
    if (!loaded) return onFailure(source)
    photo.value = loaded
    framing.value = fitted(loaded.geometry)
    storedFraming.value = isStored ? framing.value : undefined
  }

  function premadeImage(path: string) {
    origin.coverImage = path
    const fetched = usePremadeCoversStore().fetchCover(path)
    return show(
      fetched.then((blob) => measured(blob, true)),
      path,
    )
  }

  function existingCover(imageId: FramedPhoto['imageId'], original: string) {
    origin.imageId = imageId
    return show(measured(photoAddress(original)), original, true)
  }

  function showAgain(framed: FramedPhoto) {
    Object.assign(origin, { imageId: framed.imageId, coverImage: framed.coverImage })
    photo.value = framed
    framing.value = framed.framing
  }

  function cancelEdit(): void {
    forget()
    loading.value = false
    photo.value = undefined
  }

  function showChoice(choice: PhotoChoice) {
    if ('source' in choice) return showAgain(choice)
    if ('original' in choice) return existingCover(choice.imageId, choice.original)
    return premadeImage(choice.coverImage)
  }

  return {
    photo,
    framing,
    loading,
    origin,
    isChanged: computed(() => Boolean(photo.value) && !isSame(framing.value, storedFraming.value)),
    cancelEdit,
    showFile: (file: File) => show(measured(file), file),
    showChoice,
  }
}
