import type { RsvpGuest, RsvpGuestGroup } from '@/shell/records/guests'
import { countryNamed, plain } from '../records/catalogues/countries'
import type { Sheet } from './spreadsheet'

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
/** Many lists have the full name in one column. */
type SheetLine = GuestLine & { name?: string }

export const guestTemplate: Sheet = [Object.keys(columns)]

export const guestSheet = (groups: RsvpGuestGroup[]): Sheet => [
  [...Object.keys(columns), PARTY],
  ...groups.flatMap(({ guests }, index) =>
    guests.map((guest) => [...Object.values(columns).map((field) => guest[field]), index + 1]),
  ),
]

const otherHeads: Record<keyof SheetLine, string> = {
  name: 'name, full name, guest, guest name, guests',
  title: 'salutation, prefix',
  fname: 'first, forename, given name',
  lname: 'last, surname, family name',
  phone: 'phone, telephone, tel, telephone number, mobile, mobile number, mobile phone, cell, cell phone',
  email: 'email, mail, email address',
  address1:
    'address, address line 1, street, street address, street 1, home address, mailing address, postal address',
  address2: 'address line 2, street 2, apt, apartment, suite, unit',
  city: 'town, city town, town city, suburb',
  country_code: 'country',
  state: 'province, state province, region, county',
  zip_code: 'zip, postcode, post code, postal code, zip postal code, zip postcode',
}

const fieldOfHead = new Map<string, keyof SheetLine>([
  ...Object.entries(columns).map(([head, field]) => [plain(head), field] as const),
  ...(Object.keys(otherHeads) as (keyof SheetLine)[]).flatMap((field) =>
    otherHeads[field].split(', ').map((head) => [plain(head), field] as const),
  ),
])

const HEADS_WITHIN = 5

/** Without a title above the headings. A single known word, such as "Guest", can be a value in a list without any. */
export function fromHeads(sheet: string[][]): string[][] {
  const fieldsIn = (row: string[]) => new Set(row.flatMap((cell) => fieldOfHead.get(plain(cell)) ?? []))
  const heads = sheet.slice(0, HEADS_WITHIN).findIndex((row) => fieldsIn(row).size > 1)
  return sheet.slice(Math.max(0, heads))
}

/** A column of the export that the import ignores. */
const PARTY = 'Party'

/** The headings of non-empty columns that were not imported. */
export const unreadColumns = ([heads = [], ...rows]: string[][]): string[] =>
  heads.filter(
    (head, index) =>
      head && head !== PARTY && !fieldOfHead.has(plain(head)) && rows.some((row) => row[index]),
  )

/** Spreadsheets and guests write "United States" and "OR", guest records have "US" and "Oregon". */
export function withKnownPlaces(line: GuestLine): GuestLine {
  const country = countryNamed(line.country_code)
  const region = country?.regions.find(({ abbr }) => plain(abbr ?? undefined) === plain(line.state))
  return {
    ...line,
    country_code: country?.countryid ?? line.country_code,
    state: region?.regionname ?? line.state,
  }
}

/**
 * The last word of a full name is the last name. If there is a column for one of the two names, "Name" is the other
 * one.
 */
function withBothNames({ name, ...line }: SheetLine): GuestLine {
  if (!name) return line
  if (line.fname) return { lname: name, ...line }
  if (line.lname) return { fname: name, ...line }
  const words = name.split(/\s+/)
  const lname = words.length > 1 ? words.pop() : undefined
  return { fname: words.join(' '), ...(lname && { lname }), ...line }
}

const FIVE_DIGITS = ['US', 'PR', 'DE', 'ES', 'FI', 'FR', 'IT', 'MX']

/** Spreadsheet programs convert the zip code 02134 to a number without leading zeros. */
function withWholeZip(line: GuestLine, home: string): GuestLine {
  const isCut = /^\d{3,4}(?:-\d{4})?$/.test(line.zip_code ?? '')
  if (!isCut || !FIVE_DIGITS.includes(line.country_code ?? home)) return line
  const [code = '', ...rest] = line.zip_code?.split('-') ?? []
  return { ...line, zip_code: [code.padStart(5, '0'), ...rest].join('-') }
}

/** Returns a guest for each row with a value in a known column. The default country is that of the couple, `home`. */
export function guestsInSheet([heads = [], ...rows]: string[][], home = 'US'): GuestLine[] {
  const fields = heads.map((head) => fieldOfHead.get(plain(head)))
  return rows
    .map((row) => fields.flatMap((field, index) => (field && row[index] ? [[field, row[index]]] : [])))
    .filter((cells) => cells.length > 0)
    .map((cells) => withWholeZip(withKnownPlaces(withBothNames(Object.fromEntries(cells))), home))
}
