import { defineStore } from 'pinia'
import { isText } from '@/shell/guards/shape'
import { sendChange } from '../requests/changes'
import { useListResource } from '../requests/useListResource'
import { useRegistryLinksStore } from './registrylinks'

/** The keys of the messages that the service still wants to show, in its order, and the couple's answers. */
export const useUserMessagesStore = defineStore('user_messages', () => {
  const list = useListResource('user_messages', isText)

  return {
    ...list,

    async dismiss(key: string): Promise<void> {
      await sendChange('/users/resources/messages/dismiss', { key }, { outdatesNothing: true })
      list.user_messages.value = list.user_messages.value.filter((waiting) => waiting !== key)
    },

    /** Links the store registries that the service has found under the couple's names. */
    async applyFoundLinks(): Promise<void> {
      await sendChange('/users/apply-found-links/', undefined, { method: 'get' })
      await useRegistryLinksStore().refresh()
    },
  }
})
