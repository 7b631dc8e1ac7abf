/*
 * Defines the occasions a couple can celebrate and the registry types offered for each.
 * `impliedOccasion` works backwards from chosen type keys to the first occasion that contains one
 * of them. Its result therefore depends on the order of the entries in `occasions`.
 */
import type { Component } from 'vue'
import IconCake from '~icons/lucide/cake'
import IconGem from '~icons/lucide/gem'
import IconGift from '~icons/lucide/gift'
import IconHouse from '~icons/lucide/house'
import IconPalmtree from '~icons/lucide/tree-palm'
import IconPiggyBank from '~icons/lucide/piggy-bank'
import IconPlane from '~icons/lucide/plane'
import IconSparkles from '~icons/lucide/sparkles'

interface RegistryType {
  /**
   * Unique only within an occasion: "other" is shown as "Cash" for a marriage and as "Other" for
   * an anniversary, with different reported names.
   */
  key: string
  text: string
  icon: Component
  /** Its name in analytics reports. */
  reported: string
}

interface Occasion {
  text: string
  icon: Component
  reported: string
  types: RegistryType[]
}

const home: RegistryType = { key: 'home', text: 'Home', icon: IconHouse, reported: 'home' }

/**
 * Marriage must stay first. With "home" and "trip" chosen, "home" already matches marriage, so the
 * anniversary is not considered; "trip" alone gives "anniversary".
 */
export const occasions: Record<string, Occasion> = {
  marriage: {
    text: "We're Getting Married",
    icon: IconGem,
    reported: 'wedding',
    types: [
      { key: 'honeymoon', text: 'Honeymoon', icon: IconPalmtree, reported: 'honeymoon' },
      home,
      { key: 'wedding_fund', text: 'Wedding Fund', icon: IconCake, reported: 'wedding_fund' },
      { key: 'other', text: 'Cash', icon: IconPiggyBank, reported: 'cash' },
    ],
  },
  anniversary: {
    text: 'Our Anniversary',
    icon: IconSparkles,
    reported: 'anniversary',
    types: [
      { key: 'trip', text: 'Anniversary Trip', icon: IconPlane, reported: 'anniversary_trip' },
      home,
      { key: 'other', text: 'Other', icon: IconGift, reported: 'other' },
    ],
  },
}

/** The occasion that the chosen registry types imply. A type that belongs to both counts as a marriage. */
export const impliedOccasion = (types: string[]): string =>
  Object.keys(occasions).find((key) => occasions[key]?.types.some((type) => types.includes(type.key))) ?? ''
