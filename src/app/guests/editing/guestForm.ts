import type { FormErrors } from '@/shell/forms/useForm'
import { trimmed } from '@/shell/forms/values'
import type { RsvpGuest } from '@/shell/records/guests'
import { isValidEmailAddress } from '@/shell/session/emailAddress'
import { isNamesake, type PartyMember } from '../../store/rsvp_contacts'

export interface Person {
  title: string
  fname: string
  lname: string
  name_unknown?: boolean
}

/** `key` identifies the row when others are removed. */
export type MemberEntry = Person & { key: number }

export const blankPerson: Person = { title: '', fname: '', lname: '', name_unknown: false }

export const ADDRESS_FIELDS = ['country_code', 'address1', 'address2', 'city', 'state', 'zip_code'] as const
type Address = Record<(typeof ADDRESS_FIELDS)[number], string>

/** Missing values become empty strings, so that an untouched field counts as unchanged. */
export const addressOf = (guest?: RsvpGuest) =>
  Object.fromEntries(ADDRESS_FIELDS.map((field) => [field, guest?.[field] ?? ''])) as Address

export const valuesOf = (guest?: RsvpGuest) => ({
  title: guest?.title ?? '',
  fname: guest?.fname ?? '',
  lname: guest?.lname ?? '',
  ...addressOf(guest),
  phone: guest?.phone ?? '',
  email: guest?.email ?? '',
  address_from_main: guest?.address_from_main ?? false,
  is_wedding_guest: guest?.is_wedding_guest ?? false,
  is_wedding_party: guest?.is_wedding_party ?? false,
  more_guests: [] as MemberEntry[],
})

export type GuestValues = ReturnType<typeof valuesOf>

const TEXTS = ['title', 'fname', 'lname', ...ADDRESS_FIELDS, 'phone', 'email'] as const
const FIELDS = [...TEXTS, 'address_from_main', 'is_wedding_guest', 'is_wedding_party'] as const

/** The edits, and all other fields as the server has sent them. */
export const withEdits = (stored: RsvpGuest, edited: Partial<GuestValues>) =>
  Object.fromEntries(FIELDS.map((name) => [name, edited[name] ?? stored[name]])) as Pick<
    RsvpGuest,
    (typeof FIELDS)[number]
  >

export const toPartyMember = ({ title, fname, lname, name_unknown = false }: Person): PartyMember => ({
  title,
  fname,
  lname,
  name_unknown,
})

/** The typed members without those whom the partner has added to the party meanwhile. */
export function withoutTwins<Member extends Person>(typed: Member[], added: RsvpGuest[]): Member[] {
  const twins = [...added]
  return typed.filter((member) => {
    const place = twins.findIndex(isNamesake(member))
    if (place >= 0) twins.splice(place, 1)
    return place < 0
  })
}

export const nameErrors = ({ fname, lname, name_unknown }: Person) => ({
  fname: !name_unknown && !fname,
  lname: !name_unknown && !lname,
})

function emailError(email: string, stored: string | undefined, isInUse: (email: string) => boolean): string {
  if (!email || email === stored) return ''
  const isOwn = email.toLowerCase() === stored?.toLowerCase()
  return [
    !isValidEmailAddress(email) && 'Please enter valid e-mail',
    !isOwn && isInUse(email) && 'This e-mail already in use',
  ]
    .filter(Boolean)
    .join('\n')
}

/**
 * Values that are already `stored` are accepted, such as a missing name or an e-mail address that another guest has,
 * too.
 */
export function checkGuest(
  values: GuestValues,
  isInUse: (email: string) => boolean,
  stored?: GuestValues,
): FormErrors<GuestValues> {
  const own = nameErrors(trimmed(values))
  const errors: FormErrors<GuestValues> = {
    fname: own.fname && stored?.fname !== '',
    lname: own.lname && stored?.lname !== '',
    email: emailError(values.email, stored?.email, isInUse),
  }
  for (const [index, member] of trimmed(values.more_guests).entries()) {
    const { fname, lname } = nameErrors(member)
    errors[`more_guests.${index}.fname`] = fname
    errors[`more_guests.${index}.lname`] = lname
  }
  return errors
}

/** The options of a list, plus the stored value if it is missing there, as after an import. */
export function choicesWith(held: string, choices: { value: string; text: string }[]) {
  const isListed = !held || choices.some(({ value }) => value === held)
  return isListed ? choices : [...choices, { value: held, text: held }]
}
