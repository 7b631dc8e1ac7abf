/** The profile of a sample couple, from which all records are created. */
export interface Profile {
  /** First and last names of both. */
  names: [[string, string], [string, string]]
  progress: 'new' | 'halfway' | 'settled'
  usesSite: boolean
  countrycode: string
  currencycode: string
  /** The number of guests, if it is not the default. */
  guests?: number
  /** The date of sign-up, for a couple with bank deposits since then. */
  since?: string
  /** The store that has created the account for the couple. */
  partner?: 'TARGET'
  /** A couple with older payment settings: WePay and all offline payment options. */
  payout?: 'WEPAY'
  /** Has gifts and redemptions in every possible state. */
  hasSamples?: true
  /** The two-factor method, which most withdrawals need. */
  twoFactor?: 'EMAIL' | 'SMS'
}

/** "Ana & Ben" */
export const coupleName = ({ names: [[first], [second]] }: Profile) => `${first} & ${second}`

const american = { usesSite: true, countrycode: 'US', currencycode: 'USD' }
const british = { usesSite: true, countrycode: 'GB', currencycode: 'GBP' }

export const profiles = {
  settled: {
    ...american,
    progress: 'settled',
    hasSamples: true,
    names: [
      ['Ana', 'Silva'],
      ['Ben', 'Carter'],
    ],
  },
  new: {
    ...american,
    progress: 'new',
    names: [
      ['Mia', 'Novak'],
      ['Leo', 'Brandt'],
    ],
  },
  halfway: {
    ...american,
    progress: 'halfway',
    names: [
      ['Zoe', 'Miller'],
      ['Sam', 'Okafor'],
    ],
  },
  pounds: {
    ...british,
    progress: 'settled',
    names: [
      ['Isla', 'Reid'],
      ['Jack', 'Turner'],
    ],
  },
  'new-pounds': {
    ...british,
    progress: 'new',
    names: [
      ['Amy', 'Shaw'],
      ['Tom', 'Ellis'],
    ],
  },
  classic: {
    ...american,
    progress: 'settled',
    usesSite: false,
    names: [
      ['Ruth', 'Weber'],
      ['Carl', 'Jensen'],
    ],
  },
  crowd: {
    ...american,
    progress: 'settled',
    names: [
      ['Elena', 'Costa'],
      ['Max', 'Hughes'],
    ],
    guests: 2000,
  },
  setup: {
    ...american,
    progress: 'new',
    usesSite: false,
    names: [
      ['Nora', 'Lind'],
      ['Theo', 'Marsh'],
    ],
  },
  'setup-canada': {
    progress: 'new',
    usesSite: false,
    countrycode: 'CA',
    currencycode: 'CAD',
    names: [
      ['José', 'Álvarez'],
      ['Claire', 'Tremblay'],
    ],
  },
  'setup-target': {
    ...american,
    progress: 'new',
    usesSite: false,
    partner: 'TARGET',
    names: [
      ['Wishvale', 'User'],
      ['Partner', 'name'],
    ],
  },
  target: {
    ...american,
    progress: 'settled',
    partner: 'TARGET',
    names: [
      ['Grace', 'Hill'],
      ['Eli', 'Moreno'],
    ],
  },
  twofactor: {
    ...american,
    progress: 'settled',
    twoFactor: 'EMAIL',
    names: [
      ['Lena', 'Fischer'],
      ['Omar', 'Haddad'],
    ],
  },
  years: {
    ...american,
    progress: 'settled',
    names: [
      ['June', 'Park'],
      ['Owen', 'Hale'],
    ],
    since: '2018-03-05',
  },
  wepay: {
    ...american,
    progress: 'settled',
    usesSite: false,
    names: [
      ['Iris', 'Lang'],
      ['Hugo', 'Stone'],
    ],
    payout: 'WEPAY',
  },
} satisfies Record<string, Profile>

export type CoupleKind = keyof typeof profiles

export const coupleKinds = Object.keys(profiles) as CoupleKind[]

export const isCoupleKind = (value: unknown): value is CoupleKind =>
  typeof value === 'string' && Object.hasOwn(profiles, value)
