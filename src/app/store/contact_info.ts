import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import type { ContactInfo } from '@/shell/records/contact'
import { useResource } from '../requests/useResource'

export const useContactInfoStore = defineStore('contact_info', () => {
  const state = reactive<ContactInfo>({ email: null, phone: null, country_code: null, can_receive_sms: null })
  const resource = useResource('contact_info', state)
  return { ...toRefs(state), ...resource }
})
