import { isSet } from '@/shell/guards/shape'
import { App } from '../../../shell/app'
import { router } from '../../../shell/navigation/router'
import { drafts } from '../../../shell/sharing/drafts'
import type { TextKey } from '../../../shell/texts'

/** The uses of a chosen picture: where it is uploaded, and which screen comes next. Hashes have no "#". */
export interface PictureUsage {
  kind: 'slide' | 'cover' | 'item' | 'file'
  /** The chooser's title. */
  title: TextKey
  uploadTo: string
  /** The hash to return to. */
  back: string
  /** The hash to open after the upload. A new slide has an id. */
  next: (id?: number | string) => string
  /** Stores the picture for a message or an update. */
  note?: (name: number | string, url: string) => void
  /** Further photos for the couple's page. */
  isForPage?: boolean
  /** The couple may not expect that its guests see the photo. */
  isSeenToo?: boolean
}

const SOURCES = /\/(facebook|fb_album|instagram|web_search)$/

const slides = (back: string, next: PictureUsage['next'], isForPage = false): PictureUsage => ({
  kind: 'slide',
  title: 'lbl_choose_photos',
  uploadTo: App.userData.photo_url_photos,
  back,
  next,
  isForPage,
})

/** The screen for which a photo was added, with this photo if it is a card. */
export const sharedFrom = (screen: string, id?: number | string) =>
  screen === 'share/print' ? [screen, 'save-the-date', id].filter(isSet).join('/') : screen

function sharedPicture(): PictureUsage {
  const screen = `share/${router.recognizedPath.split('/')[1]}`
  return { ...slides(sharedFrom(screen), (id) => `${screen}/edit_image/${id}`), isSeenToo: true }
}

function cover(): PictureUsage {
  return {
    kind: 'cover',
    title: 'lbl_choose_cover_photo',
    uploadTo: App.userData.cover_photo_url,
    back: 'design',
    next: () => 'design/edit_image',
  }
}

function itemPicture(): PictureUsage {
  const { recognizedPath, argument } = router
  const isStored = recognizedPath.startsWith('edit/regitems/edit')
  const item = isStored ? 'edit/regitems/edit' : 'edit/regitems/add/custom'
  return {
    kind: 'item',
    title: 'lbl_choose_photos',
    uploadTo: App.userData.item_photo_url,
    back: isStored ? `${item}/${argument.split('/').at(-1)}/select` : `${item}/select`,
    next: () => (isStored ? `${item}/edit_image/${argument}` : `${item}/edit_image`),
  }
}

function messagePicture(): PictureUsage {
  const composer = drafts.message?.forHash || 'share/compose'
  return {
    kind: 'file',
    title: 'lbl_choose_photos',
    uploadTo: App.userData.update_photo_url,
    back: composer,
    next: () => composer,
    note(imageId, imageUrl) {
      if (drafts.message) Object.assign(drafts.message, { imageId, imageUrl })
    },
  }
}

function updatePicture(): PictureUsage {
  return {
    ...messagePicture(),
    back: 'share/updates/new',
    next: () => 'share/updates/new',
    note(pictureId, pictureUrl) {
      if (drafts.update) Object.assign(drafts.update, { pictureId, pictureUrl })
    },
  }
}

/** By the last part of the chooser's hash. */
const usages: Partial<Record<string, () => PictureUsage>> = {
  add_cover: cover,
  add_image: itemPicture,
  add_for_meme: sharedPicture,
  message_image: messagePicture,
  setup_photo: () => slides('setup', () => 'setup/setup_photo/edit'),
  update_picture: updatePicture,
}

/** The hash of the chooser, also when called from the screen of a source. */
export const chooserPath = () => router.recognizedPath.replace(SOURCES, '')

/** The use for the current hash of the chooser or of a source. */
export function currentUsage(): PictureUsage {
  const usage = usages[chooserPath().split('/').at(-1) ?? '']
  return usage?.() ?? slides('edit/photos', (id) => `edit/photos/edit/${id}`, true)
}

/** A picture that needs no cropping ends the choice, so the chooser is replaced in the history. */
export const goOn = ({ back }: PictureUsage, next: string) =>
  void (next === back ? router.replaceHash(next) : router.gotoHash(next))
