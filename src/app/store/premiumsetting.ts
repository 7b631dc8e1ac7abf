import { defineStore } from 'pinia'
import { computed, reactive } from 'vue'
import type { PremiumSetting } from '@/shell/records/couple'
import { useResource } from '../requests/useResource'

export const usePremiumSettingStore = defineStore('premiumsetting', () => {
  const state = reactive<PremiumSetting>({
    customized: false,
    theme_name: '',
    template_image: null,
    etemplate_image: null,
  })
  const resource = useResource('premiumsetting', state)

  return {
    ...resource,
    hasCustomizedRegistry: computed(() => state.customized),
    themeName: computed(() => state.theme_name),
    templateImage: computed(() => state.template_image),
    etemplateImage: computed(() => state.etemplate_image),
  }
})
