import type { AxiosRequestConfig } from 'axios'
import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { additionsTo } from '@/shell/changes/traces'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { RefusedError } from '@/shell/failures'
import {
  readAs,
  isId,
  isRecord,
  isSet,
  isText,
  listOf,
  partlyChecked,
  shape,
  where,
} from '@/shell/guards/shape'
import { isCustomCover } from '@/shell/records/classicDesign'
import { arePhotos, type UploadedFile } from '@/shell/records/classicPhotos'
import { App } from '../../../shell/app'
import { inUserData, sendForm, sendForRecord } from '../../../shell/requests/changes'
import { reloadUserData } from '../../../shell/start/appData'
import type { PictureUsage } from './pictureUsage'
import { tempImage } from '../tempImage'

type Options = Pick<AxiosRequestConfig, 'timeout' | 'signal' | 'onUploadProgress'>
type Send = (
  path: string,
  data: object,
  options: Options,
  usage: PictureUsage,
  key: string,
) => Promise<string>

const hasFiles = shape<{ files: UploadedFile[] }>({
  files: listOf(partlyChecked<UploadedFile>({ url: isText })),
})

const hasCover = shape({ customcover: where(isCustomCover, ({ id }) => isSet(id)) })

const additions = additionsTo(reloadUserData, () => App.userData.slideshowPhotos)

/** The id of a new slide, which responses to imports and uploads contain in different places. */
function slideIn(reply: Record<string, unknown>): number | string {
  const [file] = Array.isArray(reply.files) ? (reply.files as unknown[]) : []
  const id = reply.id ?? (isRecord(file) ? file.id : undefined)
  if (!isSet(id)) throw new RefusedError({})
  return readAs(id, isId, 'the id of the new photo')
}

/** The stored file and the record around it. */
function fileIn(record: unknown) {
  const { files } = readAs(record, hasFiles, 'the stored picture')
  const [file] = files
  if (!file || !isSet(file.name)) throw new RefusedError({})
  return { files, name: file.name!, url: file.url }
}

/**
 * Otherwise a photo that the partner has added meanwhile would pass for the new one if the upload fails. The upload does
 * not depend on this load.
 */
const loadNewestPhotos = () => arrivesSoon(reloadUserData())

const senders: Record<PictureUsage['kind'], Send> = {
  async slide(path, data, options, usage, key) {
    await loadNewestPhotos()
    let id: number | string | undefined
    await sendForRecord('slideshowPhotos', path, data, {
      ...options,
      ifLost: additions(key, (added) => added.length > 0),
      read(reply) {
        const record = readAs(reply, isRecord, 'a reply with photos')
        id = slideIn(record)
        return readAs(record.slides, arePhotos, 'the photos of the slideshow')
      },
    })
    return usage.next(id ?? App.userData.slideshowPhotos.at(-1)?.id)
  },

  async cover(path, data, options, usage) {
    await loadNewestPhotos()
    const before = App.userData.designselection.customcover?.id
    const stored = await sendForm(path, data, {
      ...options,
      ifLost: inUserData(({ designselection }) => designselection.customcover?.id !== before),
      read: (reply) => readAs(reply, hasCover, 'the new cover'),
    })
    if (stored) App.userData.designselection.customcover = stored.customcover
    return usage.next()
  },

  async item(path, data, options, usage) {
    // Sending it twice is harmless, because a picture is only used once it was cropped.
    const stored = await sendForm(path, data, {
      ...options,
      ifLost: NO_TRACE,
      read(reply) {
        const record = readAs(reply, isRecord, 'a reply with a picture')
        return fileIn(record.data ?? record)
      },
    })
    tempImage.value = stored
    return usage.next()
  },

  async file(path, data, options, usage) {
    const stored = await sendForm(path, data, { ...options, ifLost: NO_TRACE, read: fileIn })
    if (stored) usage.note?.(stored.name, stored.url)
    return usage.next()
  },
}

/** Uploads a file and returns the next hash. Throws a `RefusedError` if the picture is rejected. */
export function uploadPicture(usage: PictureUsage, file: File, options: Options): Promise<string> {
  const form = new FormData()
  form.append('photos[]', file)
  // Phones can give a photo a new date each time it is chosen.
  const key = `${file.name} ${file.size}`
  return senders[usage.kind](usage.uploadTo, form, options, usage, key)
}

const importPaths: Record<PictureUsage['kind'], string> = {
  slide: '/SendInfo/photoexternal?j=1',
  cover: '/SendInfo/coverexternal?j=1',
  item: '/users/resources/items/item-image-temp',
  file: '/BridgeSubmit/photoupdateexternal',
}

/** The same for a picture that the server downloads from a URL. */
export function importPicture(
  usage: PictureUsage,
  url: string,
  path = importPaths[usage.kind],
): Promise<string> {
  return senders[usage.kind](path, { url, expectResponse: true }, { timeout: 30_000 }, usage, url)
}
