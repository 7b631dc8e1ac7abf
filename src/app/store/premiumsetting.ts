import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { premiumSetting } from '@/shell/records/couple'
import { useResource } from '../requests/useResource'

/** The design of the classic registry page. */
export const usePremiumSettingStore = defineStore('premiumsetting', () => {
  const state = reactive(premiumSetting.empty())
  return { ...toRefs(state), ...useResource('premiumsetting', state, { expect: premiumSetting.check }) }
})
