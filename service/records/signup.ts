import { isEmailAddress, type Account } from './account'
import { createCouple, type Couple } from './couple'
import { ceremonyIn, changeWedding } from './facts'
import { currencies, supportedCountries } from './money/money'
import type { Profile } from './profile'

type Fields = Record<string, unknown>

const countryOfCurrency: Record<string, string> = {
  USD: 'US', CAD: 'CA', GBP: 'GB', AUD: 'AU', NZD: 'NZ', SGD: 'SG', HKD: 'HK', MXN: 'MX', CHF: 'CH', JPY: 'JP', INR: 'IN',
} // prettier-ignore

const sourceOptions: [name: string, comment: string | null][] = [
  ['Friends or family', null],
  ['A wedding we went to', null],
  ['Search engine', null],
  ['Social media', 'Which one?'],
  ['Somewhere else', 'Where?'],
]

/** The start data of the sign-up. `shell_user` is the visitor's existing account, if there is one. */
export function signupStartData(origin: string, shell_user?: Fields) {
  return {
    config: { main_url: origin, assets_url: origin },
    mixpanel_key: '',
    geoip: { city: 'Portland', state: 'OR', iso_code: 'US' },
    ...(shell_user && { shell_user }),
    currencies: currencies.map((currency, index) => ({
      ...currency,
      countryid: countryOfCurrency[currency.code] ?? null,
      display_order: index < 4 ? 1 : 2,
    })),
    eur_countries: supportedCountries
      .filter(
        ({ countryid, stripe_currency }) => stripe_currency === 'EUR' || ['CY', 'MT'].includes(countryid),
      )
      .map(({ countryid }) => countryid),
    countriessupported: supportedCountries,
    source_options: sourceOptions.map(([option_name, comment_field_label], index) => ({
      id: index + 1,
      option_name,
      show_comment_field: comment_field_label !== null,
      comment_field_label,
    })),
    recaptcha_site_key: 'local',
    affiliate_id: null,
    registries: {},
  }
}

export const signupSettings = { USE_SOURCE_OPTIONS: true }

const text = (value: unknown) => (typeof value === 'string' ? value.trim() : '')
const record = (value: unknown) => (typeof value === 'object' && value !== null ? (value as Fields) : {})

/** The validation errors of a new account, by field name. */
export function signupErrors(fields: Fields, isTaken: (email: string) => boolean): Record<string, string[]> {
  const email = text(fields.email)
  const password = typeof fields.password === 'string' ? fields.password : ''
  const errors: Record<string, string[]> = {}
  if (!isEmailAddress(email)) errors.email = ['The email must be a valid email address.']
  else if (isTaken(email)) errors.email = ['The email has already been taken.']
  if (password.length < 8) errors.password = ['The password must be at least 8 characters.']
  for (const name of ['first_name', 'last_name', 'partner_first_name', 'partner_last_name', 'country']) {
    if (!text(fields[name])) errors[name] = [`The ${name.replaceAll('_', ' ')} field is required.`]
  }
  return errors
}

function profileOf(fields: Fields): Profile {
  return {
    names: [
      [text(fields.first_name), text(fields.last_name)],
      [text(fields.partner_first_name), text(fields.partner_last_name)],
    ],
    progress: 'new',
    usesSite: true,
    countrycode: text(fields.country),
    currencycode: text(fields.currency) || 'USD',
  }
}

/** What the gifts for an anniversary are for. */
const anniversaryTypes: Partial<Record<string, string>> = {
  trip: 'ANNIVERSARY_TRIP',
  home: 'HOME_IMPROVEMENT',
}

/** The records of a couple that has just signed up, with its answers. */
export function createSignedUpCouple(id: number, fields: Fields): Couple {
  const account: Account = {
    id,
    email: text(fields.email),
    password: String(fields.password),
    pageKey: crypto.randomUUID(),
  }
  const couple = createCouple('new', account, profileOf(fields))
  const { detail, website, settings } = couple
  const isAnniversary = fields.selected_occasion === 'anniversary'
  // Couples with an anniversary are not asked for a place, so the place in their sign-up is only the visitor's
  // location.
  const place = isAnniversary ? {} : record(fields.location)
  changeWedding(couple, {
    ...ceremonyIn(text(place.city) || text(place.location), text(place.state), text(place.country)),
    date: text(isAnniversary ? fields.anniversary_date : fields.event_date) || null,
    destination: text(record(fields.destination).destination) || detail.destination,
  })
  if (isAnniversary) {
    website.site.life_event = 'ANNIVERSARY'
    website.site.registry_type = anniversaryTypes[String(fields.event_types)] ?? 'OTHER'
    website.site.milestone = Number(fields.anniversary_number) || null
  }
  const [first_name, last_name] = [text(fields.legal_first_name), text(fields.legal_last_name)]
  if (first_name && last_name) settings.legalName = { first_name, last_name }
  const phone = record(fields.phone)
  settings.phone = {
    phone_number: text(phone.phone_number) || null,
    country_code: text(phone.country_code) || '1',
    can_receive_sms: text(phone.phone_number) !== '' && phone.cannot_receive_sms !== true,
  }
  return couple
}
