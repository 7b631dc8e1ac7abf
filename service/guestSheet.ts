import type { RsvpGuest, RsvpGuestGroup } from '@/shell/records/guests'
import { countries } from './records/catalogues/countries'
import type { Sheet } from './sheets'

const columns = {
  Title: 'title',
  'First Name': 'fname',
  'Last Name': 'lname',
  'Phone Number': 'phone',
  'E-mail Address': 'email',
  Address1: 'address1',
  Address2: 'address2',
  City: 'city',
  'Country Code': 'country_code',
  State: 'state',
  'Zip Code': 'zip_code',
} as const satisfies Record<string, keyof RsvpGuest>

type Column = (typeof columns)[keyof typeof columns]
type GuestLine = Partial<Record<Column, string>>

export const guestTemplate: Sheet = [Object.keys(columns)]

export const guestSheet = (groups: RsvpGuestGroup[]): Sheet => [
  [...Object.keys(columns), 'Party'],
  ...groups.flatMap(({ guests }, index) =>
    guests.map((guest) => [...Object.values(columns).map((field) => guest[field]), index + 1]),
  ),
]

/** People write "e-mail address", "Email Address" and "ADDRESS 1". */
const plain = (text = '') => text.toLowerCase().replaceAll(/[^\p{L}\d]/gu, '')

const fieldOfHead = new Map<string, Column>([
  ...Object.entries(columns).map(([head, field]) => [plain(head), field] as const),
  ['email', 'email'],
  ['phone', 'phone'],
  ['address', 'address1'],
  ['country', 'country_code'],
  ['zip', 'zip_code'],
])

const countryOfName = new Map(
  countries.flatMap((country) =>
    [country.countryid, country.countryname].map((name) => [plain(name), country] as const),
  ),
)

/** A sheet has "United States" and "OR" where a guest has "US" and "Oregon". */
function withKnownPlaces(line: GuestLine): GuestLine {
  const country = countryOfName.get(plain(line.country_code))
  const region = country?.regions.find(({ abbr }) => plain(abbr) === plain(line.state))
  return {
    ...line,
    country_code: country?.countryid ?? line.country_code,
    state: region?.regionname ?? line.state,
  }
}

/** A guest for each row that has something in a known column. */
export function guestsInSheet([heads = [], ...rows]: string[][]): GuestLine[] {
  const fields = heads.map((head) => fieldOfHead.get(plain(head)))
  return rows
    .map((row) => fields.flatMap((field, index) => (field && row[index] ? [[field, row[index]]] : [])))
    .filter((cells) => cells.length > 0)
    .map((cells) => withKnownPlaces(Object.fromEntries(cells)))
}
