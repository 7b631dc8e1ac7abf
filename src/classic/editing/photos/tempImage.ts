import { shallowRef } from 'vue'
import type { UploadedFile } from '@/shell/records/classicPhotos'

/** The picture that was uploaded last for an item, waiting to be cut. It lives as long as the page. */
export const tempImage = shallowRef<{ files: UploadedFile[] }>()
