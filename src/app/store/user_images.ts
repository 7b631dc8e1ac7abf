import { defineStore } from 'pinia'
import { computed } from 'vue'
import { isUserImage } from '@/shell/records/couple'
import { useListResource } from '../requests/useListResource'

export const useUserImagesStore = defineStore('user_images', () => {
  const module = useListResource('user_images', isUserImage)
  return { ...module, imageCount: computed(() => module.user_images.value.length) }
})
