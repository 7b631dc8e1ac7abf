/*
 * Saves two lists of links that the classic pages edit: the first three store links and the hotels
 * of the travel section. Store links are addressed by their position in the list, hotels by their
 * id. Both handlers change the couple's record and answer with the list rebuilt from it, so the
 * page shows what was stored. The hotel checks come before the section is written, so a refused
 * request changes no entry.
 */
import type { HotelEntry } from '@/shell/records/site'
import type { RegistryLink } from '@/shell/records/website'
import { hotelLinks, registryLinks } from '../../../records/classic/classicContent'
import type { Couple } from '../../../records/couple'
import { changeSection } from '../../../records/facts'
import { withIds } from '../../../records/hotels'
import { sectionOf } from '../../../records/website'
import type { ServiceApp } from '../../../app'
import { storesEachField } from '../../../middleware/storedFields'
import { fieldsOf, linkOf, refuse, textOf } from '../../answers'

const SLOTS = [1, 2, 3]
const MOST_HOTELS = 9

/** The stores that have a logo on the website. */
const knownStores =
  `bedbathandbeyond macys rei michaelcfina amazon potterybarn bloomingdales anthropologie target
  surlatable westelm crateandbarrel kohls walmart belk bestbuy williams-sonoma wayfair cb2`.split(/\s+/)

const brandOf = (link: string) =>
  knownStores.find((store) => new RegExp(`^(https?://)?([\\w-]+\\.)*${store}\\.`, 'i').test(link)) ?? null

/** Missing slots keep their link, empty ones lose it. Gaps are closed afterwards. */
function fillSlots({ websiteExtras }: Couple, fields: Record<string, unknown>): void {
  const { registrylinks } = websiteExtras
  // The leading 0 covers an empty list, for which Math.max would return -Infinity. New links get
  // this id plus their slot number: with a highest id of 7, new links in slots 1 and 3 get 8 and
  // 10, so they cannot collide.
  const lastId = Math.max(0, ...registrylinks.map(({ id }) => id))
  const filled = SLOTS.map((slot): RegistryLink | undefined => {
    const stored = registrylinks[slot - 1]
    if (!(`other_reg_link${slot}` in fields)) return stored
    const [name, link] = [textOf(fields[`other_reg_name${slot}`]), linkOf(fields[`other_reg_link${slot}`])]
    if (!name || !link) return undefined
    // An unchanged link keeps its stored brand, even if that is null. Only a new address is
    // matched against the known stores.
    const brand = stored?.link === link ? stored.brand : brandOf(link)
    return { id: stored?.id ?? lastId + slot, brand, name, link }
  })
  // The list is replaced only after all slots are read, because a slot is a position in the old
  // list. Links after the third are kept as they are. If slot 2 is emptied, the link from slot 3
  // moves up and is in slot 2 on the next request.
  websiteExtras.registrylinks = [
    ...filled.filter((link) => link !== undefined),
    ...registrylinks.slice(SLOTS.length),
  ]
}

/**
 * The base of an added hotel, so that the text fields which the classic form does not have are
 * empty strings instead of missing.
 */
const blankHotel: HotelEntry = {
  hotel_name: '',
  street_address_first: '',
  street_address_second: '',
  city: '',
  state: '',
  postal_code: '',
  discount_code: '',
  description: '',
  url: '',
}

export function linkRoutes(app: ServiceApp): void {
  app.post('/SendInfo/registry_links', storesEachField(), async (context) => {
    const { couple } = context.var
    fillSlots(couple, await fieldsOf(context))
    return context.json(registryLinks(couple))
  })

  app.post('/SendInfo/hotel_links', storesEachField(), async (context) => {
    const { couple } = context.var
    const fields = await fieldsOf(context)
    const { action, link_id } = fields
    if (action !== 'add' && action !== 'edit' && action !== 'delete') {
      return refuse(context, { action: ['Unknown action.'] })
    }
    const stored = sectionOf(couple.website, 'TRAVEL_AND_ACCOMMODATION').module_data?.schema ?? []
    // Edit and delete find a hotel by its id, so the ids have to be there before the lookups
    // below.
    const schema = withIds(stored)
    const [hotel_name, url] = [textOf(fields.hotel_name), linkOf(fields.hotel_link)]
    const typed = {
      hotel_name: hotel_name ?? '',
      url: url ?? '',
      discount_code: textOf(fields.hotel_code) ?? '',
    }
    // `link_id` comes from the form as text, so the id is compared as text too.
    const isEdited = ({ id }: HotelEntry) => String(id) === link_id
    if (action !== 'delete' && (!hotel_name || !url)) {
      return refuse(context, { hotel_link: ['Please enter the hotel’s name and web address.'] })
    }
    // Only an edit needs an existing hotel. Deleting an unknown id filters nothing out, so a
    // repeated delete still succeeds.
    if (action === 'edit' && !schema.some(isEdited)) {
      return refuse(context, { link_id: ['This hotel is no longer on your list.'] })
    }
    // With nine hotels stored a tenth is refused, but the nine can still be edited or deleted.
    if (action === 'add' && schema.length >= MOST_HOTELS) {
      return refuse(context, { hotel_link: ['Your list of hotels is full.'] })
    }
    // These are functions so that only the chosen action is carried out. `typed` is spread last,
    // because its three fields must win over the blank or stored ones.
    const changed = {
      add: () => withIds([...schema, { ...blankHotel, ...typed }]),
      // Keeps address and description, which only the website editor can change.
      edit: () => schema.map((hotel) => (isEdited(hotel) ? { ...hotel, ...typed } : hotel)),
      delete: () => schema.filter((hotel) => !isEdited(hotel)),
    }[action]
    changeSection(couple, 'TRAVEL_AND_ACCOMMODATION', { schema: changed() })
    return context.json(hotelLinks(couple))
  })
}
