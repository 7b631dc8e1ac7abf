import { defineStore } from 'pinia'
import { computed } from 'vue'
import type { UserImage } from '@/shell/records/couple'
import { useListResource } from '../requests/useListResource'

export const useUserImagesStore = defineStore('user_images', () => {
  const module = useListResource('user_images', [] as UserImage[])
  return { ...module, imageCount: computed(() => module.user_images.value.length) }
})
