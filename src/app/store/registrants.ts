import { defineStore } from 'pinia'
import { computed } from 'vue'
import type { Registrant } from '@/shell/records/contact'
import { forceFlag } from '../requests/forceFlag'
import { useListResource } from '../requests/useListResource'

const entities: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
}
const asMarkup = (text: string) => text.replace(/[&<>"']/g, (character) => entities[character] ?? '')

export const useRegistrantsStore = defineStore('registrants', () => {
  const module = useListResource('registrants', [] as Registrant[])

  return {
    ...module,
    /** A plain call asks afresh; an explicit false is content with what is there. */
    async load(force?: unknown): Promise<true> {
      return forceFlag(force) === false && module._ts.value > 0 ? true : module.load()
    },
    /** The couple's first names as markup. */
    registrantsNames: computed(() =>
      module.registrants.value
        .map(({ fname }) => asMarkup(fname?.trim() ?? ''))
        .filter((name) => name !== '')
        .join(' &amp; '),
    ),
  }
})
