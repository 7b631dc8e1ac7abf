import { defineStore } from 'pinia'
import { computed } from 'vue'
import { useListResource } from '../requests/useListResource'

export const useUserMessagesStore = defineStore('user_messages', () => {
  const module = useListResource('user_messages', [] as string[])
  return {
    ...module,
    /** Messages that the service still wants to show, in its order. */
    messageKeys: computed(() => module.user_messages.value),
  }
})
