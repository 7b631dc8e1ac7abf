import { shallowRef } from 'vue'
import type { UploadedFile } from '@/shell/records/classicPhotos'

/** The last picture that was uploaded for an item and still has to be cropped. Kept in memory only. */
export const tempImage = shallowRef<{ files: UploadedFile[] }>()
