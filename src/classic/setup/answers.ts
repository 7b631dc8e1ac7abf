import type { DesignPreset } from '@/shell/records/classicDesign'
import type { SetupAnswers } from '@/shell/records/classicSetup'
import { App } from '../shell/app'
import { normalizeDate } from '../forms/normalizeDate'
import { getString } from '../shell/texts'

const DEFAULT_TRIP = 23
const DEFAULT_NIGHTS = 14
const MOST_NIGHTS = 30
/** The code of a country that was typed. */
const OTHER_COUNTRY = '--'

const registryTypes: Partial<Record<string, Pick<SetupAnswers, 'registry' | 'type'>>> = {
  HONEYMOON: { registry: '31 down', type: 'h' },
  DOWN_PAYMENT: { registry: '31 down', type: 'a' },
  HOME_IMPROVEMENT: { registry: '31 improve', type: 'a' },
  OTHER: { registry: '35 other', type: 'a' },
}

/** The ready-made designs that are kinds of trip. */
export function tripTypes(): DesignPreset[] {
  const trips = App.levelData.presets.filter(({ setupname }) => setupname)
  return trips.sort((one, other) => one.setuporder - other.setuporder)
}

const fullName = (...parts: string[]) => parts.filter(Boolean).join(' ')

const isNone = (text: string) => Number(text) === 0

/** Such as "Springfield, Illinois". The country is left out only if it is the couple's own. */
function placeName(
  city: string,
  [region, typedRegion]: [id: string, name: string],
  [country, typedCountry]: [code: string, name: string],
): string {
  const known = App.supportedCountries[country]
  const listedRegion = known?.regions.find(({ id }) => String(id) === region)?.name
  const otherRegion = typedRegion || (Number.isNaN(Number(region)) ? region : '')
  // Without a list of regions, the record can have the town in their place.
  const regionName = listedRegion ?? (otherRegion === city ? '' : otherRegion)
  const countryName = known?.name ?? (country === OTHER_COUNTRY || isNone(country) ? typedCountry : country)
  const isHome = country === App.userData.geo.country
  return [city, regionName, regionName && isHome ? '' : countryName].filter(Boolean).join(', ')
}

/** The couple's own answer. Most couples marry near home, so the visitor's town is the default. */
function knownLocation(): string {
  const { ceremony_city, cregion, cregionname, ccountry, ccountryname, ...others } = App.userData
  const { reception_city, rregion, rregionname, rcountry, rcountryname, geo } = others
  if (ceremony_city) return placeName(ceremony_city, [cregion, cregionname], [ccountry, ccountryname])
  if (reception_city) return placeName(reception_city, [rregion, rregionname], [rcountry, rcountryname])
  return geo.city && geo.state ? `${geo.city}, ${geo.state}` : ''
}

function knownAnswers(): SetupAnswers {
  const { userData } = App
  const isHoneymoon = userData.registryType.regtype === 'honeymoon'
  const chosenTrip =
    userData.setup_registry_type === 'HONEYMOON' && tripTypes()[userData.designselection.theme]
  return {
    names1: fullName(userData.personal_r1_fname, userData.personal_r1_mname, userData.personal_r1_lname),
    names2: fullName(userData.personal_r2_fname, userData.personal_r2_mname, userData.personal_r2_lname),
    location: knownLocation(),
    date: normalizeDate(userData.wedding_date) ?? '',
    currency: userData.payments.currencycode || (userData.isUK ? 'GBP' : 'USD'),
    nights: userData.honeymoon_nights || DEFAULT_NIGHTS,
    ...(registryTypes[userData.setup_registry_type] ?? {
      registry: '31 down',
      type: isHoneymoon ? 'h' : 'a',
    }),
    trip: chosenTrip ? chosenTrip.templateid : DEFAULT_TRIP,
    path: userData.publishPath,
  }
}

/** A copy of the answers so far, completed with the data on the server. */
export const takeAnswers = (): SetupAnswers => ({ ...knownAnswers(), ...App.userData.setupData })

/** After the first step, every change is kept, so that Back and Forward lose nothing. */
export function keepAnswers(changed: Partial<SetupAnswers>): void {
  if (App.userData.setupData) Object.assign(App.userData.setupData, changed)
}

export function nightOptions(): { id: number; name: string }[] {
  const night = getString('night')
  return Array.from({ length: MOST_NIGHTS }, (_, index) => {
    const id = index + 1
    const count = id === MOST_NIGHTS ? `${id}+` : id
    return { id, name: `${count} ${night}${id === 1 ? '' : 's'}` }
  })
}
