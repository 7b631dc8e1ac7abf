import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { isText, nullable, shape } from '@/shell/guards/shape'
import type { PremiumSetting } from '@/shell/records/couple'
import { useResource } from '../requests/useResource'

const text = nullable(isText)

/** The design of the classic registry page. */
export const usePremiumSettingStore = defineStore('premiumsetting', () => {
  const state = reactive<PremiumSetting>({
    customized: false,
    theme_name: '',
    template_image: null,
    etemplate_image: null,
  })
  const expect = shape({ theme_name: text, template_image: text, etemplate_image: text })
  return { ...toRefs(state), ...useResource('premiumsetting', state, { expect }) }
})
