import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import { holdsFields } from '@/shell/changes/traces'
import { readAs, nullable, shape } from '@/shell/guards/shape'
import { TEXT_COMING_SOON } from '@/shell/appConstants'
import {
  weddingFacts,
  weddingPlace,
  type PlaceUpdateBody,
  type WeddingFacts,
  type WeddingPlace,
} from '@/shell/records/detail'
import { WV } from '@/shell/session/wv'
import { isInDoubledGiftsTime } from '../rules/coupleRules'
import { sendChange } from '../requests/changes'
import { hydrate, type ReplyEnvelope } from '../requests/resources'
import { useResource } from '../requests/useResource'

const hasDetail = shape({ detail: nullable(weddingFacts.check) })

function placeFrom(detail: WeddingFacts, prefix: string): WeddingPlace {
  const flat: Record<string, unknown> = { ...detail }
  const fields = Object.keys(weddingPlace.empty()).map((field) => [field, flat[prefix + field] ?? null])
  return readAs(Object.fromEntries(fields), weddingPlace.check, 'a place of the wedding')
}

export const useDetailStore = defineStore('detail', () => {
  const state = reactive({
    ...weddingFacts.empty(),
    ceremony: weddingPlace.empty(),
    draft_ceremony: weddingPlace.empty(),
    reception: weddingPlace.empty(),
    draft_reception: weddingPlace.empty(),
  })

  function store({ data }: ReplyEnvelope): boolean {
    const { detail } = readAs(data, hasDetail, 'a reply with detail')
    if (!detail) return false
    hydrate(state, {
      ...weddingFacts.empty(),
      ...detail,
      ceremony: placeFrom(detail, 'c'),
      draft_ceremony: placeFrom(detail, 'draft_c'),
      reception: placeFrom(detail, 'r'),
      draft_reception: placeFrom(detail, 'draft_r'),
    })
    return true
  }

  const resource = useResource('detail', state, {
    path: () => `/users/${WV.user_id}/details`,
    store,
  })

  /** Saves the draft of a place. `region` is the full name of the province, if it is listed. */
  async function savePlace(
    place: 'ceremony' | 'reception',
    address: PlaceUpdateBody,
    region?: string,
  ): Promise<void> {
    const draft = state[`draft_${place}`]
    const saved = {
      name: address.name,
      line1: address.address1,
      line2: address.address2,
      city: address.city,
      zip: address.postalCode,
      countryid: address.countryCode,
      ...(region && { regionname: region }),
    }
    await sendChange(`/users/resources/update-${place}`, address, {
      ifLost: holdsFields(resource.load, () => state[`draft_${place}`], saved),
    })
    // The server adds the full names of region and country. Until they are loaded, the place is shown as it was sent.
    state[`draft_${place}`] = {
      ...draft,
      regionname: address.province,
      ...saved,
      regionid: address.province,
      countryname: null,
    }
    await resource.refresh()
  }

  return {
    ...toRefs(state),
    ...resource,
    dateAndLocation: computed(() => Boolean(state.date && state.ceremony.city)),
    honeymoonDestination: computed(() =>
      Boolean(state.destination && state.destination !== TEXT_COMING_SOON),
    ),
    weddingEligibleFor2x: computed(() => isInDoubledGiftsTime(state.date)),
    savePlace,
  }
})
