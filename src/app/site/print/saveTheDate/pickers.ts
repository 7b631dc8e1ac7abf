import { IMAGE_SUFFIX_LARGE, IMAGE_SUFFIX_THUMB } from '@/shell/appConstants'
import type { UserImage } from '@/shell/records/couple'
import { WV } from '@/shell/session/wv'

export type PickerName = 'userImagesDropdown' | 'memeStampsDropdown' | 'memeBordersDropdown'

/** Opens or closes a picker. */
export interface DropdownState {
  component: PickerName
  dropsownstate: boolean
}

/** The URL of a stamp, border or placeholder, as a thumbnail, small or large. */
export const memeAsset = (size: 't' | 's' | 'l', filename: string) => (WV.memeAssets?.[size] ?? '') + filename

export function uploadedPicture({ rid }: UserImage, size: 't' | 'l'): string {
  const imagePath = WV.cdnu ? `${WV.cdnu}/_assets/images/uploaded/user_${WV.user_id}_` : ''
  return imagePath + rid + (size === 't' ? IMAGE_SUFFIX_THUMB : IMAGE_SUFFIX_LARGE)
}
