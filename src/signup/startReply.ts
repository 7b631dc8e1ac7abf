import { ifUsable, isRecord, nullable, readAs, shape } from '@/shell/guards/shape'
import { WV } from '@/shell/session/wv'
import { setStartData, startFields } from './startData'

/** Nobody can finish a sign-up without these lists, so a reply in which they make no sense is refused. */
const { currencies, countriessupported } = startFields
const isStartData = shape({
  currencies: nullable(currencies),
  countriessupported: nullable(countriessupported),
})

const isStartReply = shape({ data: shape({ data: isStartData, site_settings: ifUsable(isRecord) }) })

export function takeStartReply(reply: unknown): void {
  const { data, site_settings } = readAs(reply, isStartReply, 'the start data of the sign-up').data
  setStartData({ ...data })
  WV.site_settings = site_settings ?? {}
}
