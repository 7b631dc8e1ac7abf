/*
 * Supplies the headings, dialog titles, address lines and map links for the ceremony and the
 * reception. placeTexts selects the wording by kind of place and occasion, while townLine and
 * mapLink build their text from the fields of a stored place.
 */
import { settings } from '@/platform/settings'
import { isNumeric } from '@/shell/guards/shape'
import type { WeddingPlace } from '@/shell/records/detail'

export type PlaceKind = 'ceremony' | 'reception'

const wording = (heading: string, name: string, friendlyName = name) => ({
  heading,
  displayTitle: `Edit ${name} Location`,
  friendlyName: `${friendlyName} Location`,
})

const texts = {
  ceremony: {
    wedding: wording('Ceremony', 'Ceremony', 'Wedding'),
    anniversary: wording('Vow Renewal', 'Vow Renewal'),
  },
  reception: {
    wedding: wording('Reception', 'Reception'),
    anniversary: wording('Celebration Location', 'Celebration'),
  },
}

export const placeTexts = (kind: PlaceKind, isAnniversary: boolean) =>
  texts[kind][isAnniversary ? 'anniversary' : 'wedding']

/**
 * Such as "Monterey, California, US". Regions without a name are numbers, which are omitted. A country that was typed on
 * the classic pages has no code.
 */
export function townLine({ city, regionname, countryid, countryname }: WeddingPlace): string {
  // For example, '12' is omitted, and so is 'PT' for a place in PT. The false that results is
  // dropped by the filter below.
  const region = !isNumeric(regionname) && regionname !== countryid && regionname
  // The short code follows a region, the full name stands without one: "Monterey, California, US",
  // but "Monterey, United States".
  const country = region ? countryid || countryname : countryname || countryid
  return [city, region, country].filter(Boolean).join(', ')
}

export function mapLink({ line1, line2, city, regionid, countryid, countryname }: WeddingPlace): string {
  // Empty parts are dropped so that no double commas arise.
  const address = [line1, line2, city, regionid, countryid || countryname].filter(Boolean).join(',')
  return `${settings.mapSearch}?q=${encodeURIComponent(address)}`
}
