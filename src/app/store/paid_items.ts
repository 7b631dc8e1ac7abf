import { defineStore } from 'pinia'
import { isNumber, partlyChecked } from '@/shell/guards/shape'
import type { RegistryItem } from '@/shell/records/items'
import { useListResource } from '../requests/useListResource'

export const usePaidItemsStore = defineStore('paid_items', () =>
  useListResource('paid_items', partlyChecked<RegistryItem>({ id: isNumber })),
)
