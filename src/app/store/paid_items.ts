import { defineStore } from 'pinia'
import { isAnything } from '@/shell/guards/shape'
import { useListResource } from '../requests/useListResource'

export const usePaidItemsStore = defineStore('paid_items', () => useListResource('paid_items', isAnything))
