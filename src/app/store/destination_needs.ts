import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import { productAnalytics } from '@/platform/analytics'
import { expectShape, isRecord } from '@/shell/guards/shape'
import type { TravelNeeds } from '@/shell/records/contact'
import { apiClient } from '../requests/apiClient'

export const useDestinationNeedsStore = defineStore('destination_needs', () => {
  const needs = ref<TravelNeeds>({})
  const _ts = ref(0)
  let pending: Promise<TravelNeeds> | undefined
  let saves = 0

  async function fetchNeeds(): Promise<TravelNeeds> {
    const savesBefore = saves
    const reply = await apiClient.get<unknown>('/users/travel-needs')
    const { data } = expectShape(reply.data, isRecord, 'a reply with travel needs')
    const fetched = expectShape((isRecord(data) && data.needs) || {}, isRecord, 'travel needs') as TravelNeeds
    // What was saved meanwhile is newer than this reply.
    if (saves === savesBefore) needs.value = fetched
    _ts.value = Date.now()
    return needs.value
  }

  function fetchUserNeeds(): Promise<TravelNeeds> {
    pending ??= fetchNeeds()
      .catch((error: unknown) => {
        console.error('Error fetching user needs:', error)
        throw error
      })
      .finally(() => (pending = undefined))
    return pending
  }

  async function saveNeeds(travelneeds: TravelNeeds): Promise<void> {
    await apiClient.post('/users/registry/set-registry-type', { travelneeds })
    saves++
    needs.value = travelneeds
    productAnalytics.track('Registry Type Updated', { 'Offers and Deals Selected': { travelneeds } })
  }

  return {
    needs,
    _ts,
    fetchUserNeeds,
    saveNeeds,
    isNeedSelected: computed(() => (need: string) => Boolean(needs.value[need])),
  }
})
