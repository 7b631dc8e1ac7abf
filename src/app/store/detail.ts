/*
 * Keeps the details of the wedding, with its ceremony and reception each as a published place and
 * a draft. A reply holds the places as flat, prefixed fields, which `store` splits into objects on
 * each load. `savePlace` sends a new draft, shows it as sent and then reloads, so that the
 * server's version replaces it.
 */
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

/**
 * The prefix selects the place: 'c' reads `ccity` as its `city`, and 'draft_c' reads
 * `draft_ccity`. A missing field becomes null.
 */
function placeFrom(detail: WeddingFacts, prefix: string): WeddingPlace {
  const flat: Record<string, unknown> = { ...detail }
  const fields = Object.keys(weddingPlace.empty()).map((field) => [field, flat[prefix + field] ?? null])
  return readAs(Object.fromEntries(fields), weddingPlace.check, 'a place of the wedding')
}

/** Without a draft, the couple edits what is published. */
function draftFrom(detail: WeddingFacts, prefix: string): WeddingPlace {
  // The choice is made for the place as a whole. A draft with only a zip, for example, does not
  // count, and no fields of the two are mixed.
  const draft = placeFrom(detail, `draft_${prefix}`)
  return draft.name || draft.line1 || draft.city ? draft : placeFrom(detail, prefix)
}

export const useDetailStore = defineStore('detail', () => {
  const state = reactive({
    ...weddingFacts.empty(),
    ceremony: weddingPlace.empty(),
    draft_ceremony: weddingPlace.empty(),
    reception: weddingPlace.empty(),
    draft_reception: weddingPlace.empty(),
  })

  // Returns false and leaves the state alone if the reply has null for the detail.
  function store({ data }: ReplyEnvelope): boolean {
    const { detail } = readAs(data, hasDetail, 'a reply with detail')
    if (!detail) return false
    // The empty facts come first, so a field that the reply leaves out falls back to its default
    // instead of keeping the value of an earlier load.
    hydrate(state, {
      ...weddingFacts.empty(),
      ...detail,
      ceremony: placeFrom(detail, 'c'),
      draft_ceremony: draftFrom(detail, 'c'),
      reception: placeFrom(detail, 'r'),
      draft_reception: draftFrom(detail, 'r'),
    })
    return true
  }

  const resource = useResource('detail', state, {
    // A function, so that the user's id is read when the path is needed and not when the store is
    // created.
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
    // A country without a code is sent by its name.
    const isSameCountry = [draft.countryid, draft.countryname].includes(address.countryCode)
    // The address under the field names of the state, used both to recognise a saved change and to
    // show it. With the region 'Oregon' for the province 'OR', `regionname` is 'Oregon' in both
    // uses. Without a region it is not compared, and the province is shown in its place.
    const saved = {
      name: address.name,
      line1: address.address1,
      line2: address.address2,
      city: address.city,
      zip: address.postalCode,
      countryid: isSameCountry ? draft.countryid : address.countryCode,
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
      countryname: isSameCountry ? draft.countryname : null,
    }
    // Comes after the assignment, so the sent place stays visible if this load fails.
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
