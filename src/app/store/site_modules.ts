import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import { expectShape, listOf, shape } from '@/shell/guards/shape'
import type { SiteModule, SiteModuleKey } from '@/shell/records/site'
import { WV } from '@/shell/session/wv'
import { apiClient } from '../requests/apiClient'
import { sendChange } from '../requests/changes'
import type { ReplyEnvelope } from '../requests/resources'
import { useResource } from '../requests/useResource'
import { useSiteStore } from './site'

interface Move {
  id: number
  /** The place that the section moves to. */
  display_order: number
  direction: 'up' | 'down'
}

type SectionChange = Partial<SiteModule> & Pick<SiteModule, 'id'>

const isSectionList = listOf(shape<SiteModule>({}))

export const useSiteModulesStore = defineStore('site_modules', () => {
  const state = reactive({ site_modules: [] as SiteModule[] })

  function store(reply: ReplyEnvelope): void {
    state.site_modules = [...expectShape<SiteModule[]>(reply, isSectionList, 'a list of sections')]
  }

  const resource = useResource('site_modules', state, {
    path: () => `/users/${WV.user_id}/get-modules`,
    store,
  })

  const section = <Key extends SiteModuleKey>(key: Key) =>
    computed(() => state.site_modules.find((one): one is SiteModule<Key> => one.module_key === key))

  /** Moves a section to another place; the one that stood there steps the other way. */
  function reorder({ id, display_order, direction }: Move): void {
    state.site_modules = state.site_modules.map((one) => {
      if (one.display_order === display_order) {
        return { ...one, display_order: display_order + (direction === 'up' ? 1 : -1) }
      }
      return one.id === id ? { ...one, display_order } : one
    })
  }

  function update(change: SectionChange): void {
    state.site_modules = state.site_modules.map((one) => (one.id === change.id ? { ...one, ...change } : one))
  }

  async function save(change: SectionChange): Promise<void> {
    const { id, draft_module_data } = change
    await sendChange(`/users/resources/site-modules/${id}`, { draft_module_data }, { method: 'put' })
    resource.outdated()
    update(change)
  }

  /** True shows the registry only, false the full website. */
  async function toggleVisibility(visibility: boolean): Promise<true> {
    const site = useSiteStore()
    try {
      if (site._ts === 0) await site.load()
      await apiClient.put('/users/resources/site-modules/bulk-visibility', {
        visibility,
        site_id: site.siteId,
      })
    } catch (error) {
      console.error(`Failed to ${visibility ? 'hide' : 'show'} modules`, error)
      throw error
    }
    return resource.load()
  }

  return {
    ...toRefs(state),
    ...resource,
    siteModules: computed(() => state.site_modules.toSorted((a, b) => a.display_order - b.display_order)),
    topMenus: computed(() => state.site_modules.filter(({ hidden }) => hidden === false)),
    cover: section('COVER'),
    greeting: section('GREETING'),
    weddingDate: section('WEDDING_DATE'),
    weddingLocation: section('WEDDING_LOCATION'),
    receptionLocation: section('RECEPTION_LOCATION'),
    travelAndAccommodation: section('TRAVEL_AND_ACCOMMODATION'),
    guestResources: section('GUEST_RESOURCES'),
    registryItems: section('REGISTRY_ITEMS'),
    donations: section('DONATIONS'),
    contactUs: section('CONTACT_US'),
    honeymoon: section('HONEYMOON'),
    updates: section('UPDATES'),
    guestBook: section('GUEST_BOOK'),
    is_draft: computed(() => true),
    reorder,
    update,
    save,
    /** Lets screens that follow `_ts` build their lists again. */
    refresh: () => void (resource._ts.value = Date.now()),
    toggleVisibility,
  }
})
