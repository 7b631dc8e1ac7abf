import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import { useResource } from '../core/requests/useResource'

export const useUserMessages = defineStore('user_messages', () => {
  const state = shallowReactive({ user_messages: [] as string[] })
  return {
    ...toRefs(state),
    ...useResource('user_messages', state),
    /** Messages that the service still wants to show, in its order. */
    messageKeys: computed(() => state.user_messages),
  }
})
