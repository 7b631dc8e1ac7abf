import type { UserAttribute } from '@/shell/records/couple'
import type { Profile } from './profile'

export const attributeValue = (attributes: UserAttribute[], key: string): string | undefined =>
  attributes.find(({ attribute_key }) => attribute_key === key)?.attribute_value as string | undefined

/** Records `key` once; a later value replaces the earlier one. */
export function setAttribute(attributes: UserAttribute[], key: string, value = '1'): void {
  const known = attributes.find(({ attribute_key }) => attribute_key === key)
  if (known) known.attribute_value = value
  else attributes.push({ attribute_key: key, attribute_value: value })
}

export function createAttributes({ progress }: Profile): UserAttribute[] {
  const keys = progress === 'settled' ? ['HAS_SHARED_ACTIVITY', 'HAS_SEEN_HONEYMOON_HUB_CTA', 'HAS_SEEN_DESIGN_SITE'] : [] // prettier-ignore
  return keys.map((attribute_key) => ({ attribute_key, attribute_value: '1' }))
}

/** The keys of the messages that are still to be shown, in their order. */
export function createMessages({ progress }: Profile): string[] {
  return { new: ['PAYMENTS_POPUP_2023', 'WELCOME'], halfway: ['RSVP_TIPS'], settled: ['THANK_YOU_NOTES'] }[
    progress
  ]
}
