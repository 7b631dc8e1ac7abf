/** One place of the wedding. */
export interface WeddingPlace {
  show: number | null
  name: string | null
  line1: string | null
  line2: string | null
  city: string | null
  regionid: string | null
  regionname: string | null
  zip: string | null
  countryid: string | null
  countryname: string | null
}

/** The same place where it stands flat in a record, each field behind the place's prefix. */
export type FlatAddress<Prefix extends string> = {
  [Part in keyof WeddingPlace as `${Prefix}${Part}`]: WeddingPlace[Part]
}

/**
 * The wedding details from the server, with the fields of all places in one object, both drafts and published
 * versions.
 */
export interface WeddingDetailReply
  extends FlatAddress<'c'>, FlatAddress<'r'>, FlatAddress<'draft_c'>, FlatAddress<'draft_r'>, WeddingFacts {}

export interface WeddingFacts {
  id: number | null
  site_id: number | null
  userid: number | null
  registry_type: string | null
  path: string | null
  published: number | null
  showdetails: number | null
  sample_id: number | null
  created_at: string | null
  updated_at: string | null
  aboutcouple: string | null
  is_aboutcouple_html: number | null
  date: string | null
  draft_date: string | null
  destinationregion: string | null
  destination: string | null
  draft_destination: string | null
  honeymoon_nights: number | null
  description: string | null
  draft_description: string | null
  moreinfo: string | null
  notes: string | null
  /** Guests see "Coming Soon" instead of the date. */
  date_coming_soon: boolean | null
}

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
