import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import { expectShape, isRecord, shape } from '@/shell/guards/shape'
import type { ContactPerson } from '@/shell/records/website'
import { useResource } from '../requests/useResource'

/** The website's contact person. */
export const useAssistantStore = defineStore('assistant', () => {
  const state = shallowReactive({ assistant: null as ContactPerson | null })
  const resource = useResource('assistant', state, {
    store({ data }) {
      const { assistant } = expectShape(data, isRecord, 'a reply with assistant')
      if (assistant === undefined) return false
      // A couple without a contact person is sent as null, which must replace the one that was removed.
      state.assistant =
        assistant === null ? null : expectShape(assistant, shape<ContactPerson>({}), 'a contact person')
    },
  })
  return {
    ...toRefs(state),
    ...resource,
    email: computed(() => state.assistant?.email ?? null),
    hasContactPerson: computed(() => state.assistant !== null),
  }
})
