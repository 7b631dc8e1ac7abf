/** A promoted store or hotel. */
export interface PromotedLink {
  name: string
  link: string
  classname: string
  /** A tracking pixel of the partner. */
  trackimg?: string
}

/** The couple's registry at another store. */
export interface OtherRegistry {
  name: string
  link: string
  classname?: string | null
}

export interface HotelLink {
  id: number | string
  name: string
  link: string
  /** The group's discount; may be empty. */
  code: string
}

export interface ChangeOfPlans {
  message: string
  /** The former date. */
  old_date: string
  /** Whether the change was reverted. */
  deleted: boolean
}

/** A place of the wedding. Some fields have its name as a prefix, others only the first letter. */
type PlaceFields<Name extends 'ceremony' | 'reception', Letter extends 'c' | 'r'> = Record<
  `${Name}_${'name' | 'addr1' | 'addr2' | 'city' | 'zip'}` | `${Letter}${'countryname' | 'regionname'}`,
  string
> &
  /** "--" means that the country was typed; "0" and "" mean that there is none. */
  Record<`${Letter}${'country' | 'region'}`, string> &
  Record<`${Name}_show`, number>

export type WeddingPlaces = PlaceFields<'ceremony', 'c'> & PlaceFields<'reception', 'r'>

type Numbered<Field extends string> = Record<`${Field}${1 | 2 | 3}`, string>

/** The texts of the couple's page. */
export interface ContentUserData
  extends WeddingPlaces, Numbered<'additional_info_name'>, Numbered<'additional_info_link'> {
  txt_greeting: string
  txt_wedding_additional_info: string
  contact_name: string
  contact_phone: string
  contact_email: string
  /** Month, day and year, joined by "/", until the couple has saved another one. */
  wedding_date: string
  wedding_date_str: string
  change_of_plans: ChangeOfPlans | null
  /** Three at most. */
  registryLinks: OtherRegistry[]
  /** Nine at most. */
  hotelLinks: HotelLink[]
  promotedPartners: PromotedLink[]
  promotedHotels: PromotedLink[]
  /** "1" for what is on, "0" for what is off. */
  registry_settings: Record<string, string>
}

export type SupportedCountries = Record<string, { name: string; regions: { id: string; name: string }[] }>
