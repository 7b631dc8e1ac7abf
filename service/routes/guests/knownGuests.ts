import type { RsvpGuest } from '@/shell/records/guests'
import type { Guests } from '../../records/guests'
import { plainLetters } from '../../records/plainLetters'

type Details = Partial<Record<keyof RsvpGuest, unknown>>

/** Normalises a name for comparison: "Ana-Sofía & Tom O’Brien" becomes "ana sofia & tom o'brien". */
export const plainName = (name: string) =>
  plainLetters(name)
    .replace(/[‘’ʼ\`´]/g, "'")
    .replace(/&|\band\b/g, ' & ')
    .replace(/[\s\p{Pd}]+/gu, ' ')
    .trim()

export const nameOf = ({ fname, lname }: Details) =>
  plainName(`${textOf(fname) ?? ''} ${textOf(lname) ?? ''}`)

const TITLES = /^(?:(?:mr|mrs|ms|miss|mx|dr|prof)\b\.? ?(?:& )?)+/

const withoutTitle = (name: string) => name.replace(TITLES, '')

/** A first name alone is not one, even if it is "Anne-Marie" or "Dr. Ann". */
export const isFullName = (name: string) =>
  withoutTitle(plainName(name.replaceAll(/\p{Pd}/gu, ''))).includes(' ')

/** "Plus One" and "Guest of Ann" can be on many rows, and are somebody else on each. */
const PLACEHOLDERS = /(\+|\bplus) ?(1|one)\b|\b(guest|unknown|tb[acd])\b/g

export const isPlaceholder = (name: string) => !name || name.search(PLACEHOLDERS) >= 0

/** Whether two names mean the same guest, with or without a title. "Plus One" alone means nobody. */
export function isSameName(one: string, other: string): boolean {
  const name = withoutTitle(plainName(one))
  return /\p{L}/u.test(name.replaceAll(PLACEHOLDERS, '')) && name === withoutTitle(plainName(other))
}

/** Autocomplete on phones adds a space after the word. */
export const textOf = (value: unknown) => String(value ?? '').trim() || null

const contacts = ['email', 'phone'] as const
const places = ['address1', 'address2', 'city', 'state', 'zip_code', 'country_code'] as const

const plain = (value: unknown) =>
  String(value ?? '')
    .replaceAll(/[^\p{L}\d]/gu, '')
    .toLowerCase()

/** The values as they are compared. A long list normalises them only once, because a name can be on all of its rows. */
const valuesOf = (fields: readonly (keyof RsvpGuest)[], details: Details) =>
  fields.map((field) => plain(details[field]))

/** A value that is missing in one of them is not a difference. */
const agree = (one: string[], other: string[]) =>
  one.every((value, index) => !value || !other[index] || value === other[index])

/** Merges the rows of a guest, which have the same name and no differing details. */
function withoutRepetitions(lines: Details[]): Details[] {
  const merged = new Map<string, { line: Details; values: string[] }[]>()
  const compared = (line: Details) => valuesOf(['title', ...contacts, ...places], line)
  return lines.filter((line) => {
    const name = nameOf(line)
    if (isPlaceholder(name)) return true
    const values = compared(line)
    const namesakes = merged.get(name) ?? []
    const same = namesakes.find((other) => agree(other.values, values))
    if (same) same.values = compared(Object.assign(same.line, { ...line, ...same.line }))
    else namesakes.push({ line, values })
    merged.set(name, namesakes)
    return !same
  })
}

/**
 * The rows of a spreadsheet without the guests who are on the list already, so that an extended list can be imported
 * again. Each guest matches only one row, because two people can have the same name.
 */
export function newcomers(guests: Guests, lines: Details[]): Details[] {
  const listed = new Map<string, string[][]>()
  const compared = (name: string, details: Details) =>
    name ? valuesOf(['email'], details) : [valuesOf([...contacts, ...places], details).join()]
  for (const guest of guests.groups.flatMap((group) => group.guests)) {
    const name = nameOf(guest)
    const namesakes = listed.get(name) ?? []
    namesakes.push(compared(name, guest))
    listed.set(name, namesakes)
  }
  return withoutRepetitions(lines).filter((line) => {
    const name = nameOf(line)
    const namesakes = listed.get(name) ?? []
    const values = compared(name, line)
    const known = namesakes.findIndex((guest) => agree(guest, values))
    if (known >= 0) namesakes.splice(known, 1)
    return known < 0
  })
}

/**
 * Adds missing details to a guest who is on the list already, and returns whether there is such a guest. Stored
 * details are never replaced, because anyone can fill in the form.
 */
export function fillGaps(guests: Guests, told: Details): boolean {
  const compared = (details: Details) => valuesOf([...contacts, 'address1', 'city', 'zip_code'], details)
  const isMeant = (guest: RsvpGuest) =>
    isSameName(nameOf(guest), nameOf(told)) && agree(compared(guest), compared(told))
  const guest = guests.groups.flatMap((group) => group.guests).find(isMeant)
  if (!guest) return false
  if (!guest.address1 && textOf(told.address1)) guest.address_from_main = false
  // The country alone is no address: the form for new guests preselects one.
  if (!guest.address1 && !guest.city && !guest.zip_code)
    guest.country_code = textOf(told.country_code) ?? guest.country_code
  for (const field of [...contacts, ...places]) guest[field] ||= textOf(told[field])
  return true
}
