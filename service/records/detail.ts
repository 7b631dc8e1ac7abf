/*
 * Creates a couple's wedding details to match the progress of its profile. Places are first put
 * together as nested records, then flattened into prefixed fields of one flat record. Published
 * and draft fields start with the same values, so a fresh record has no unpublished changes.
 */
import type { WeddingPlace, FlatAddress, WeddingDetailReply } from '@/shell/records/detail'
import { siteIdOf, type Account } from './account'
import { daysAgo, nextSummer } from './moments'
import type { Profile } from './profile'

/** The wedding details, without the fields that `detailReply` adds from other records. */
export type Detail = Omit<WeddingDetailReply, 'path' | 'published' | 'registry_type'> & {
  destinationregion: string | null
  honeymoon_nights: number | null
}

/**
 * Keeps every field present, though null, so that flattening an unknown place still yields all its
 * prefixed keys. Real places are spread over it.
 */
const nowhere: WeddingPlace = {
  show: 1,
  name: null,
  line1: null,
  line2: null,
  city: null,
  regionid: null,
  regionname: null,
  zip: null,
  countryid: null,
  countryname: null,
}

const california = {
  city: 'Monterey',
  regionid: 'CA',
  regionname: 'California',
  zip: '93940',
  countryid: 'US',
  countryname: 'United States',
}
const cornwall = {
  city: 'St Ives',
  regionid: 'ENG',
  regionname: 'England',
  zip: 'TR26 2EG',
  countryid: 'GB',
  countryname: 'United Kingdom',
}

/** The record has the fields of all four places, each with the prefix of its place. */
function flat<Prefix extends string>(prefix: Prefix, place: WeddingPlace) {
  // The prefix goes directly before the field name: 'draft_c' and 'city' give draft_ccity. The
  // cast restores the key names, which Object.fromEntries loses.
  return Object.fromEntries(
    Object.entries(place).map(([field, value]) => [prefix + field, value]),
  ) as FlatAddress<Prefix>
}

/** Shown to guests until the couple has chosen a destination. */
export const NO_DESTINATION = 'Coming Soon'

export function createDetail(profile: Profile, account: Account): Detail {
  const { progress, countrycode } = profile
  const isNew = progress === 'new'
  // Countries other than GB get the Californian town.
  const town = countrycode === 'GB' ? cornwall : california
  const ceremony = isNew
    ? nowhere
    : { ...nowhere, ...town, name: 'Chapel on the Point', line1: '12 Shoreline Road' }
  // Progress that is neither new nor settled gives a ceremony and a date, but no reception or
  // destination yet.
  const reception =
    progress === 'settled' ? { ...nowhere, ...town, name: 'The Boathouse', line1: '3 Harbour Walk' } : nowhere
  const date = isNew ? null : nextSummer()
  const destination = progress === 'settled' ? 'Portugal & the Azores' : NO_DESTINATION
  const description = progress === 'settled' ? 'Two weeks of trams, tiles and tide pools.' : null
  const aboutcouple =
    progress === 'settled'
      ? 'We are so happy you are here.\nCome hungry, bring comfortable shoes, and stay for the last song.'
      : null
  // A draft key must exist here, even when null, because changeWedding updates a draft only if its
  // key is already in the record. The region and the number of nights have none, so they change
  // directly.
  return {
    id: account.id + 10_000,
    site_id: siteIdOf(account),
    userid: account.id,
    showdetails: 1,
    sample_id: null,
    created_at: daysAgo(200),
    updated_at: daysAgo(3),
    aboutcouple,
    draft_aboutcouple: aboutcouple,
    is_aboutcouple_html: 0,
    date,
    draft_date: date,
    ...flat('c', ceremony),
    ...flat('draft_c', ceremony),
    ...flat('r', reception),
    ...flat('draft_r', reception),
    destinationregion: progress === 'settled' ? 'Europe' : null,
    destination,
    draft_destination: destination,
    honeymoon_nights: progress === 'settled' ? 14 : null,
    description,
    draft_description: description,
    moreinfo: null,
    notes: null,
    date_coming_soon: false,
  }
}
