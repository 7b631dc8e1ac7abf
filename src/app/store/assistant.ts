import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import { expectShape, isRecord, isText, nullable, shape } from '@/shell/guards/shape'
import type { ContactPerson } from '@/shell/records/website'
import { useResource } from '../requests/useResource'

const isContactPerson = shape<ContactPerson>({
  name: nullable(isText),
  email: nullable(isText),
  phone: nullable(isText),
})

/** The website's contact person. */
export const useAssistantStore = defineStore('assistant', () => {
  const state = shallowReactive({ assistant: null as ContactPerson | null })
  const resource = useResource('assistant', state, {
    store({ data }) {
      const { assistant } = expectShape(data, isRecord, 'a reply with assistant')
      if (assistant === undefined) return false
      // A couple without a contact person is sent as null, which must replace the one that was removed.
      state.assistant = expectShape(assistant, nullable(isContactPerson), 'a contact person')
    },
  })
  return { ...toRefs(state), ...resource, hasContactPerson: computed(() => state.assistant !== null) }
})
