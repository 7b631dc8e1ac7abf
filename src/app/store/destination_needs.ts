/*
 * Holds the couple's travel needs, loaded through a resource and changed by `saveNeeds`. Both ways
 * replace `state.needs` as a whole, and `isNeedSelected` reads from it.
 */
import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { productAnalytics } from '@/platform/tracking/analytics'
import { holdsFields } from '@/shell/changes/traces'
import { readAs, isBoolean, lookupOf, nullable, shape } from '@/shell/guards/shape'
import type { TravelNeeds } from '@/shell/records/contact'
import { askForData, sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'

/** The server always sends all needs, so a response without any is malformed. */
const hasNeeds = shape<{ needs: TravelNeeds }>({ needs: lookupOf(nullable(isBoolean)) })

const fetchUserNeeds = () => askForData('/users/travel-needs')

export const useDestinationNeedsStore = defineStore('destination_needs', () => {
  const state = reactive({ needs: {} as TravelNeeds })
  const resource = useResource('destination_needs', state, {
    request: fetchUserNeeds,
    // A malformed reply throws in `readAs`, before the needs held so far are replaced.
    store: ({ data }) => void (state.needs = { ...readAs(data, hasNeeds, 'travel needs').needs }),
  })

  // A need that is null or not listed counts as not selected, since `Number` gives 0 or NaN.
  const isNeedSelected = (need: string) => Boolean(Number(state.needs[need]))

  // Pass the complete set: the given object takes the place of the old needs, so one that is left
  // out reads as not selected. If sending fails, the assignment is not reached.
  async function saveNeeds(travelneeds: TravelNeeds): Promise<void> {
    await sendChange(
      '/users/registry/set-registry-type',
      { travelneeds },
      { ifLost: holdsFields(resource.load, () => state, { needs: travelneeds }) },
    )
    state.needs = travelneeds
    productAnalytics.track('Registry Type Updated', { 'Offers and Deals Selected': { travelneeds } })
  }

  return { ...toRefs(state), ...resource, isNeedSelected, saveNeeds }
})
