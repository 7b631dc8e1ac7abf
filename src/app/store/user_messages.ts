import { defineStore } from 'pinia'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { isCode, isText } from '@/shell/guards/shape'
import { servicePage } from '../addresses/screens'
import { ask, sendChange } from '../requests/changes'
import { useListResource } from '../requests/useListResource'
import { useRegistryLinksStore } from './registrylinks'

/** The keys of the messages to show, in their order, and the couple's responses. */
export const useUserMessagesStore = defineStore('user_messages', () => {
  const list = useListResource('user_messages', isCode)

  return {
    ...list,

    /**
     * Loads a message's page and returns its URL, because an iframe would show an error page without reporting it.
     */
    async findPage(key: string): Promise<string> {
      const path = `/users/resources/messages/view/${encodeURIComponent(key)}`
      await ask(path, { responseType: 'text', expect: isText })
      return servicePage(path)
    },

    async dismiss(key: string): Promise<void> {
      await sendChange(
        '/users/resources/messages/dismiss',
        { key },
        { outdatesNothing: true, ifLost: NO_TRACE },
      )
      list.user_messages.value = list.user_messages.value.filter((waiting) => waiting !== key)
    },

    /** Links the registries at other stores that were found under the couple's names. */
    async applyFoundLinks(): Promise<void> {
      const links = useRegistryLinksStore()
      // The dashboard has not loaded them, so after a lost response, existing links would count as new.
      await links.loadAnew()
      const before = links.registrylinks.length
      await sendChange('/users/apply-found-links/', undefined, {
        method: 'get',
        ifLost: { reload: links.load, isMade: () => links.registrylinks.length > before },
      })
      await links.refresh()
    },
  }
})
