import type { SetupAnswers } from '@/shell/records/classicSetup'
import { App } from '../shell/app'
import { normalizeDate } from '../forms/normalizeDate'
import { getString } from '../shell/texts'

const DEFAULT_TRIP = 23
const DEFAULT_NIGHTS = 14
const MOST_NIGHTS = 30

const registryTypes: Partial<Record<string, Pick<SetupAnswers, 'registry' | 'type'>>> = {
  HONEYMOON: { registry: '31 down', type: 'h' },
  DOWN_PAYMENT: { registry: '31 down', type: 'a' },
  HOME_IMPROVEMENT: { registry: '31 improve', type: 'a' },
  OTHER: { registry: '35 other', type: 'a' },
}

const fullName = (...parts: string[]) => parts.filter(Boolean).join(' ')

/** Such as "Springfield, IL". A region without a name is replaced by the country. */
function placeName(city: string, region: string | number, country: string): string {
  return city && region && country ? `${city}, ${Number(region) ? country : region}` : ''
}

function knownLocation(): string {
  const { ceremony_city, cregion, ccountry, reception_city, rregion, rcountry, geo } = App.userData
  return (
    placeName(ceremony_city, cregion, ccountry) ||
    placeName(reception_city, rregion, rcountry) ||
    (geo.city && geo.state ? `${geo.city}, ${geo.state}` : '')
  )
}

function knownAnswers(): SetupAnswers {
  const { userData } = App
  const isHoneymoon = userData.registryType.regtype === 'honeymoon'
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
    trip: DEFAULT_TRIP,
    path: userData.publishPath,
  }
}

/** A copy of the answers so far, or of the data on the server. */
export const takeAnswers = (): SetupAnswers => ({ ...(App.userData.setupData ?? knownAnswers()) })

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
