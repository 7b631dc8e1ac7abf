import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { holdsFields } from '@/shell/changes/traces'
import { phone } from '@/shell/records/contact'
import { sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'

export const usePhoneStore = defineStore('phone', () => {
  const state = reactive(phone.empty())
  const resource = useResource('phone', state, { expect: phone.check })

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
