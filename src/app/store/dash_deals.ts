import { defineStore } from 'pinia'
import type { DashDeal } from '@/shell/records/deals'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useDashDealsStore = defineStore('dash_deals', () =>
  useListResource('dash_deals', [] as DashDeal[], catalogue),
)
