import { defineStore } from 'pinia'
import { isNumber, isText, nullable, shape } from '@/shell/guards/shape'
import type { SampleItem } from '@/shell/records/items'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isSampleItem = shape<SampleItem>({
  id: isNumber,
  name: isText,
  type: isText,
  image_uri: nullable(isText),
})

/** Gifts suggested by the server. */
export const useSampleItemsStore = defineStore('sample_items', () =>
  useListResource('sample_items', isSampleItem, catalogue),
)
