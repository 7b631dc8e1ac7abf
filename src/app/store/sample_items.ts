import { defineStore } from 'pinia'
import type { SampleItem } from '@/shell/records/items'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

/** Gifts that the service suggests. */
export const useSampleItemsStore = defineStore('sample_items', () =>
  useListResource('sample_items', [] as SampleItem[], catalogue),
)
