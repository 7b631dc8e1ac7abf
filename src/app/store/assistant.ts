import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import { onceMade } from '@/shell/changes/onceMade'
import { holdsFields } from '@/shell/changes/traces'
import { readAs, isRecord, nullable } from '@/shell/guards/shape'
import { isContactPerson, type ContactPerson } from '@/shell/records/website'
import { sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'
import { useSiteModulesStore } from './site_modules'

export interface ContactFields {
  username: string
  emailAddress: string
  phoneNumber: string
}

/** Without a phone number, the server keeps the stored one. */
export type ContactUpdate = Omit<ContactFields, 'phoneNumber'> & { phoneNumber?: string }

/** The website's contact person. */
export const useAssistantStore = defineStore('assistant', () => {
  const state = shallowReactive({ assistant: null as ContactPerson | null })
  const resource = useResource('assistant', state, {
    store({ data }) {
      const { assistant } = readAs(data, isRecord, 'a reply with assistant')
      if (assistant === undefined) return false
      // `null` means that the contact person was removed, so it has to be stored, too.
      state.assistant = readAs(assistant, nullable(isContactPerson), 'a contact person')
    },
  })

  /** The server updates the website's contact section, too. */
  async function save(contact: ContactUpdate): Promise<void> {
    const assistant = {
      name: contact.username,
      email: contact.emailAddress,
      phone: (contact.phoneNumber ?? state.assistant?.phone) || null,
    }
    const isSent = sendChange('/users/resources/update-assistance', contact, {
      ifLost: holdsFields(resource.load, () => state, { assistant }),
    })
    await onceMade(isSent, () => {
      state.assistant = assistant
      return Promise.all([resource.refresh(), useSiteModulesStore().refresh()])
    })
  }

  return { ...toRefs(state), ...resource, save, hasContactPerson: computed(() => state.assistant !== null) }
})
