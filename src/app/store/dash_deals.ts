import { defineStore } from 'pinia'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { isText, shape } from '@/shell/guards/shape'
import { isDeal } from '@/shell/records/deals'
import { sendForData } from '../requests/changes'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const hasCode = shape<{ code: string }>({ code: isText })

export const useDashDealsStore = defineStore('dash_deals', () => ({
  ...useListResource('dash_deals', isDeal, catalogue),
  /** Deals expire while the app stays open. */
  isLive: true,

  /** Each request uses up a personal code, so it is sent only once. */
  async claimCode(group: number): Promise<string> {
    const path = `/users/dash-deals/get-code/${group}`
    return (await sendForData(path, undefined, { method: 'get', expect: hasCode, ifLost: NO_TRACE })).code
  },
}))
