import { defineStore } from 'pinia'
import { isSampleItem } from '@/shell/records/items'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

/** Gifts suggested by the server. */
export const useSampleItemsStore = defineStore('sample_items', () =>
  useListResource('sample_items', isSampleItem, catalogue),
)
