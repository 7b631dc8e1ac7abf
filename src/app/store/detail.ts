import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import { holdsFields } from '@/shell/changes/traces'
import { expectShape, isRecord, isText, nullable, shape } from '@/shell/guards/shape'
import { TEXT_COMING_SOON } from '@/shell/appConstants'
import type { WeddingPlace, PlaceUpdateBody, WeddingFacts } from '@/shell/records/detail'
import { WV } from '@/shell/session/wv'
import { isInDoubledGiftsTime } from '../rules/coupleRules'
import { sendChange } from '../requests/changes'
import { hydrate, type ReplyEnvelope } from '../requests/resources'
import { useResource } from '../requests/useResource'

const emptyAddress = (): WeddingPlace => ({
  show: null,
  name: null,
  line1: null,
  line2: null,
  city: null,
  regionid: null,
  regionname: null,
  zip: null,
  countryid: null,
  countryname: null,
})

/** The response has the fields of all four places in one object, each with the prefix of its place. */
const places = {
  ceremony: 'c',
  draft_ceremony: 'draft_c',
  reception: 'r',
  draft_reception: 'draft_r',
} as const

type Places = Record<keyof typeof places, WeddingPlace>

const emptyDetail = (): WeddingFacts & Places => ({
  id: null,
  site_id: null,
  userid: null,
  registry_type: null,
  path: null,
  published: null,
  showdetails: null,
  sample_id: null,
  created_at: null,
  updated_at: null,
  aboutcouple: null,
  is_aboutcouple_html: null,
  date: null,
  draft_date: null,
  destinationregion: null,
  destination: null,
  draft_destination: null,
  honeymoon_nights: null,
  description: null,
  draft_description: null,
  moreinfo: null,
  notes: null,
  date_coming_soon: null,
  ceremony: emptyAddress(),
  draft_ceremony: emptyAddress(),
  reception: emptyAddress(),
  draft_reception: emptyAddress(),
})

const text = nullable(isText)
const isDetail = shape<Record<string, unknown>>({
  date: text,
  draft_date: text,
  ccity: text,
  draft_ccity: text,
  destination: text,
  draft_destination: text,
})

function placeFrom(record: Record<string, unknown>, prefix: string): WeddingPlace {
  const fields = Object.keys(emptyAddress()).map((field) => [field, record[prefix + field] ?? null])
  return Object.fromEntries(fields) as WeddingPlace
}

export const useDetailStore = defineStore('detail', () => {
  const state = reactive(emptyDetail())

  function store({ data }: ReplyEnvelope): boolean {
    const reply = expectShape(data, isRecord, 'a reply with detail')
    if (!reply.detail) return false
    const detail = expectShape(reply.detail, isDetail, 'the wedding details')
    hydrate(state, detail)
    for (const [place, prefix] of Object.entries(places)) {
      state[place as keyof Places] = placeFrom(detail, prefix)
    }
    state.date_coming_soon = (detail.date_coming_soon as boolean | undefined) ?? null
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
