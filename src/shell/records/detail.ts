import { defineRecord, flag, idOrNull, textOrNull, unread, type RecordOf } from '../guards/defineRecord'

/** One place of the wedding. */
export const weddingPlace = defineRecord({
  show: unread,
  name: textOrNull,
  line1: textOrNull,
  line2: textOrNull,
  city: textOrNull,
  regionid: idOrNull,
  regionname: textOrNull,
  zip: textOrNull,
  countryid: textOrNull,
  countryname: textOrNull,
})
export type WeddingPlace = RecordOf<typeof weddingPlace>

/** The wedding details, apart from the places. */
export const weddingFacts = defineRecord({
  id: unread,
  userid: unread,
  site_id: idOrNull,
  path: unread,
  published: unread,
  registry_type: unread,
  date: textOrNull,
  draft_date: textOrNull,
  /** Guests see "Coming Soon" instead of the date. */
  date_coming_soon: flag,
  aboutcouple: textOrNull,
  draft_aboutcouple: textOrNull,
  is_aboutcouple_html: unread,
  destinationregion: unread,
  destination: textOrNull,
  draft_destination: textOrNull,
  honeymoon_nights: unread,
  description: textOrNull,
  draft_description: textOrNull,
  moreinfo: unread,
  notes: unread,
  showdetails: unread,
  sample_id: unread,
  created_at: unread,
  updated_at: unread,
})
export type WeddingFacts = RecordOf<typeof weddingFacts>

/** The fields of a place with a prefix, as in a record that contains several places. */
export type FlatAddress<Prefix extends string> = {
  [Part in keyof WeddingPlace as `${Prefix}${Part}`]: WeddingPlace[Part]
}

/**
 * The wedding details from the server, with the fields of all places in one object, both drafts and published
 * versions.
 */
export interface WeddingDetailReply
  extends FlatAddress<'c'>, FlatAddress<'r'>, FlatAddress<'draft_c'>, FlatAddress<'draft_r'>, WeddingFacts {}

/** A place in the format of the website editor's request. */
export interface PlaceUpdateBody {
  name: string | null
  countryCode: string | null
  address1: string | null
  address2: string | null
  city: string | null
  province: string | null
  postalCode: string | null
}
