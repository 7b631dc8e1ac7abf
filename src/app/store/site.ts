import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import { EVENT_TYPE_ANNIVERSARY } from '@/shell/appConstants'
import type { SiteRecord } from '@/shell/records/site'
import { apiClient } from '../requests/apiClient'
import { useResource } from '../requests/useResource'

export const useSiteStore = defineStore('site', () => {
  const state = reactive({ site: {} as Partial<SiteRecord> })
  const resource = useResource('site', state)
  const siteId = computed(() => state.site.id)

  async function saveMilestone(milestone: number | string): Promise<true> {
    await apiClient.put(`/users/resources/sites/${siteId.value}/milestone`, {
      milestone: Math.trunc(Number(milestone)),
    })
    return resource.load()
  }

  return {
    ...toRefs(state),
    ...resource,
    siteId,
    event_date: computed(() => state.site.event_date),
    milestone: computed(() => state.site.milestone),
    isAnniversaryEvent: computed(() =>
      [state.site.registry_type, state.site.life_event].some(
        (event) => event?.toUpperCase() === EVENT_TYPE_ANNIVERSARY,
      ),
    ),
    saveMilestone,
  }
})
