import { defineStore } from 'pinia'
import { computed } from 'vue'
import { isNumber, shape } from '@/shell/guards/shape'
import type { UserImage } from '@/shell/records/couple'
import { useListResource } from '../requests/useListResource'

const isUserImage = shape<UserImage>({ id: isNumber, userid: isNumber, rid: isNumber })

export const useUserImagesStore = defineStore('user_images', () => {
  const module = useListResource('user_images', isUserImage)
  return { ...module, imageCount: computed(() => module.user_images.value.length) }
})
