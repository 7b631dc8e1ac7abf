import {
  readAs,
  isAnything,
  isRecord,
  isText,
  listOf,
  optional,
  partlyChecked,
  shape,
} from '@/shell/guards/shape'
import type { SignupCountry, SignupCurrency } from './startData'

/** Every field is optional, but those that exist must have the type that the steps expect. */
export const isStartData = shape<Record<string, unknown>>({
  config: optional(shape({ main_url: isText })),
  currencies: optional(listOf(partlyChecked<SignupCurrency>({ code: isText, name: isText, symbol: isText }))),
  countriessupported: optional(
    listOf(partlyChecked<SignupCountry>({ countryid: isText, countryname: isText })),
  ),
  eur_countries: optional(listOf(isText)),
})

interface Answer {
  data: Record<string, unknown>
  site_settings?: unknown
}

const isStartReply = shape<{ data: Answer }>({
  data: shape<Answer>({ data: isStartData, site_settings: isAnything }),
})

export function readStartReply(reply: unknown) {
  const { data, site_settings } = readAs(reply, isStartReply, 'the start data of the sign-up').data
  return { data, siteSettings: isRecord(site_settings) ? site_settings : {} }
}
