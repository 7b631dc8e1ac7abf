/** How far a couple has come; every area of the service fills its part of the record by it. */
export interface Profile {
  progress: 'new' | 'halfway' | 'settled'
  usesSite: boolean
  countrycode: string
  currencycode: string
  /** Shown before amounts. */
  currency: string
}

const american = { usesSite: true, countrycode: 'US', currencycode: 'USD', currency: '$' }
const british = { usesSite: true, countrycode: 'GB', currencycode: 'GBP', currency: '£' }

export const profiles = {
  settled: { ...american, progress: 'settled' },
  new: { ...american, progress: 'new' },
  halfway: { ...american, progress: 'halfway' },
  pounds: { ...british, progress: 'settled' },
  'new-pounds': { ...british, progress: 'new' },
  classic: { ...american, progress: 'settled', usesSite: false },
} satisfies Record<string, Profile>

export type CoupleKind = keyof typeof profiles

export const coupleKinds = Object.keys(profiles) as CoupleKind[]

export const isCoupleKind = (value: unknown): value is CoupleKind =>
  typeof value === 'string' && Object.hasOwn(profiles, value)
