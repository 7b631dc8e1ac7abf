import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { holdsFields } from '@/shell/changes/traces'
import { isBoolean, isText, nullable, shape } from '@/shell/guards/shape'
import type { Phone } from '@/shell/records/contact'
import { sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'

const isPhone = shape<Phone>({
  phone_number: nullable(isText),
  country_code: nullable(isText),
  can_receive_sms: isBoolean,
})

export const usePhoneStore = defineStore('phone', () => {
  const state = reactive<Phone>({ phone_number: null, country_code: null, can_receive_sms: false })
  const resource = useResource('phone', state, { expect: isPhone })

  /** Both consist of digits only. */
  async function updatePhone(phoneNumber: string, countryCode: string): Promise<void> {
    const saved = { phone_number: phoneNumber, country_code: countryCode }
    await sendChange(
      '/users/settings/contact-info/update-phone',
      { phoneNumber, countryCode },
      { ifLost: holdsFields(resource.load, () => state, saved) },
    )
    Object.assign(state, saved)
    void resource.refresh()
  }

  return { ...toRefs(state), ...resource, updatePhone }
})
