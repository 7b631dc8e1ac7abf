import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import type { Phone } from '@/shell/records/contact'
import { useResource } from '../requests/useResource'

export const usePhoneStore = defineStore('phone', () => {
  const state = reactive<Phone>({ phone_number: null, country_code: null, can_receive_sms: false })
  const resource = useResource('phone', state)
  return {
    ...toRefs(state),
    ...resource,
    phoneNumber: computed(() => state.phone_number ?? ''),
    phoneDetails: computed(() => ({
      country_code: state.country_code ?? '',
      can_receive_sms: state.can_receive_sms,
    })),
  }
})
