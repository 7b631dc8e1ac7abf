import { defineStore } from 'pinia'
import type { ItemRedemption } from '@/shell/records/gifts'
import { useListResource } from '../requests/useListResource'

export const useItemRedemptionsStore = defineStore('item_redemptions', () =>
  useListResource('item_redemptions', [] as ItemRedemption[]),
)
