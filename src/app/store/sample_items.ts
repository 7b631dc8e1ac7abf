import { defineStore } from 'pinia'
import { isNumber, isText, isTextOrNull, nullable, shape } from '@/shell/guards/shape'
import type { SampleItem } from '@/shell/records/items'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isSampleItem = shape<SampleItem>({
  id: isNumber,
  name: isText,
  type: isText,
  image_uri: isTextOrNull,
  orderid: nullable(isNumber),
  product_id: nullable(isNumber),
  sku: isTextOrNull,
})

/** Gifts suggested by the server. */
export const useSampleItemsStore = defineStore('sample_items', () =>
  useListResource('sample_items', isSampleItem, catalogue),
)
