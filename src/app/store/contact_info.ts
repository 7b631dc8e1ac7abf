/*
 * Holds the couple's contact details and saves changes to them. A save translates the form's
 * fields into those of the state, sends them, and takes them over only once the change is made.
 * Then all stores that show these details are refreshed.
 */
import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { onceMade } from '@/shell/changes/onceMade'
import { holdsFields } from '@/shell/changes/traces'
import { contactInfo, type ContactChange } from '@/shell/records/contact'
import { sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'
import { usePhoneStore } from './phone'
import { useUserStore } from './user'

export const useContactInfoStore = defineStore('contact_info', () => {
  const state = reactive(contactInfo.empty())
  const resource = useResource('contact_info', state, { expect: contactInfo.check })
  const outdated = [resource, useUserStore(), usePhoneStore()]

  async function save(change: ContactChange): Promise<void> {
    // The record has a boolean where the form has '1', so the fields can be compared with the
    // reloaded state.
    const saved = {
      email: change.personal_email,
      phone: change.personal_phone,
      country_code: change.personal_phone_country_code,
      can_receive_sms: change.personal_phone_can_receive_sms === '1',
    }
    const trace = holdsFields(resource.load, () => state, saved)
    // With a new password, matching fields give `undefined`, which leaves the outcome open, while
    // differing fields still give `false`.
    const isSent = sendChange('/users/settings/contact-info', change, {
      // No record shows whether the new password was saved.
      ifLost: change.personal_pw ? { ...trace, isMade: () => trace.isMade() && undefined } : trace,
    })
    await onceMade(isSent, () => {
      Object.assign(state, saved)
      for (const module of outdated) void module.refresh()
    })
  }

  return { ...toRefs(state), ...resource, save }
})
