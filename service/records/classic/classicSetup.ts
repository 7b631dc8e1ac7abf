import type { EmailUserData, SetupUserData } from '@/shell/records/classicSetup'
import { startDesign } from '../catalogues/classicDesigns'
import { countryNamed } from '../catalogues/countries'
import type { Couple } from '../couple'
import { NO_DESTINATION } from '../detail'
import { ceremonyIn, changeNames, changeWedding, countryOf } from '../facts'
import { currencies } from '../money/money'
import { plainLetters } from '../plainLetters'
import { openForGifts } from '../settings'

type Fields = Record<string, unknown>

const cashRegistryTypes = [
  { id: '31 down', name: 'Down Payment on a Home' },
  { id: '31 improve', name: 'Home Improvement' },
  { id: '35 other', name: 'Something Else' },
]

const cashTypeNames: Partial<Record<string, string>> = {
  '31 down': 'DOWN_PAYMENT',
  '31 improve': 'HOME_IMPROVEMENT',
  '35 other': 'OTHER',
}

export const startEmails: EmailUserData['email_preferences'] = {
  gift_notifications: 1,
  partner_offers: 0,
  travel: 1,
  time_to_wedding: 1,
  promotions: 0,
}

export function setupUserData(couple: Couple): Omit<SetupUserData, 'setup_registry_type'> {
  const { profile, detail, settings, classic } = couple
  return {
    personal_r1_mname: settings.registrants[0]?.mname ?? '',
    personal_r2_mname: settings.registrants[1]?.mname ?? '',
    isUK: countryOf(couple) === 'GB',
    honeymoon_nights: detail.honeymoon_nights,
    registryType: {
      regtype:
        Object.values(settings.travelNeeds).some(Boolean) || profile.progress === 'new'
          ? 'honeymoon'
          : 'anything',
      text_destination: detail.destination === NO_DESTINATION ? '' : (detail.destination ?? ''),
      combo_region: detail.destinationregion ?? 'OT',
    },
    isShell: profile.partner !== undefined && classic.needToSetupAccount,
    currencyList: currencies.map(({ code, name }) => ({ id: code, name })),
    cashRegistryTypes,
    experimentVariations: {},
    partnerData: profile.partner ? { target: true } : {},
  }
}

const text = (value: unknown) => (typeof value === 'string' ? value.trim() : '')

function nameParts(fullName: unknown): [string, string] {
  const [first = '', ...rest] = text(fullName).split(/\s+/)
  return [first, rest.join(' ')]
}

/** Suggests a page address for two names: "noraandtheo", with a number if that is taken or was rejected. */
export function suggestAddress(names: unknown[], isWanted: (address: string) => boolean): string {
  const [first = '', second = ''] = names.map((name) =>
    plainLetters(nameParts(name)[0]).replace(/[^a-z\d]/g, ''),
  )
  const address = `${first}and${second}`.slice(0, 27)
  let suggestion = address
  for (let number = 2; !isWanted(suggestion); number++) suggestion = address + number
  return suggestion
}

/** The error message for an invalid set-up. */
export function setupComplaint(fields: Fields): string | undefined {
  const names = [fields.signup_names1, fields.signup_names2].map(nameParts)
  if (names.some(([first, last]) => !first || !last)) return 'Please enter both full names.'
  if (!/^\d{4}-\d\d-\d\d$/.test(text(fields.date))) return 'Please enter your wedding date.'
  if (!/^[\w-]*$/.test(text(fields.path))) return 'This is no page address.'
  return undefined
}

/** The town of "Paris, France", "Austin, TX, USA" or, for an American couple, "Atlanta, Georgia". */
function ceremonyAt(location: string, home: string) {
  const [city = '', ...areas] = location.split(',').map(text)
  const last = areas.at(-1) ?? ''
  const isRegion = countryNamed(home)?.regions.some(({ abbr, regionname }) =>
    [abbr, regionname].includes(last),
  )
  const country = isRegion ? undefined : countryNamed(last)
  if (country) areas.pop()
  return ceremonyIn(city, areas[0] ?? '', country?.countryid ?? home)
}

/** Stores the answers of the first step, which may still be incomplete. */
export function storeAnswers(couple: Couple, fields: Fields): void {
  const names = [fields.names1, fields.names2].map(nameParts)
  changeNames(
    couple,
    names.map(([fname, lname]) => ({ fname, mname: null, lname })),
  )
  changeWedding(couple, {
    ...ceremonyAt(text(fields.location), countryOf(couple)),
    date: text(fields.date) || null,
    honeymoon_nights: fields.type === 'h' ? Number(fields.nights) : null,
  })
  couple.classic.setup_registry_type =
    fields.type === 'h' ? 'HONEYMOON' : (cashTypeNames[text(fields.registry)] ?? '')
  const path = text(fields.path)
  couple.user.path = /^[\w-]+$/.test(path) ? path : null
  const currencycode = text(fields.currency) || 'USD'
  couple.settings.payment_type = openForGifts({ ...couple.settings.payment_type, currencycode })
}

/** An empty destination means that the couple does not know it yet. */
function storeDestination(couple: Couple, fields: Fields): void {
  const destination = fields['destination[destination]']
  if (destination !== undefined) changeWedding(couple, { destination: text(destination) || NO_DESTINATION })
}

/** Stores the answers of the second step. Until the set-up is complete, the design is the position of the trip. */
export function storeTrip(couple: Couple, fields: Fields): void {
  storeDestination(couple, fields)
  couple.classic.designselection.theme = Number(fields.theme)
}

/** Stores the answers of all steps. */
export function completeSetup(couple: Couple, fields: Fields): void {
  const { settings, classic } = couple
  const { signup_names1: names1, signup_names2: names2, signup_location: location } = fields
  storeAnswers(couple, { ...fields, names1, names2, location })
  storeDestination(couple, fields)
  classic.designselection = startDesign(fields.trip)
  if (fields.payment === 'balance') settings.payment_type.online_payment_type = 'BALANCE'
}
