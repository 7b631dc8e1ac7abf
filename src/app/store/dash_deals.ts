import { defineStore } from 'pinia'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { isNumber, isText, isTextOrNull, nullable, shape } from '@/shell/guards/shape'
import type { DashDeal } from '@/shell/records/deals'
import { sendForData } from '../requests/changes'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isDeal = shape<DashDeal>({
  id: isNumber,
  title: isText,
  subtitle: isTextOrNull,
  body: isTextOrNull,
  img_src: isText,
  button_url: isTextOrNull,
  button_text: isTextOrNull,
  code_group_id: nullable(isNumber),
  tracking_pixel: isTextOrNull,
})
const hasCode = shape<{ code: string }>({ code: isText })

export const useDashDealsStore = defineStore('dash_deals', () => ({
  ...useListResource('dash_deals', isDeal, catalogue),

  /** Each request uses up a personal code, so it is sent only once. */
  async claimCode(group: number): Promise<string> {
    const path = `/users/dash-deals/get-code/${group}`
    return (await sendForData(path, undefined, { method: 'get', expect: hasCode, ifLost: NO_TRACE })).code
  },
}))
