import { defineStore } from 'pinia'
import { isRedemption } from '@/shell/records/gifts'
import { useListResource } from '../requests/useListResource'

export const useItemRedemptionsStore = defineStore('item_redemptions', () =>
  useListResource('item_redemptions', isRedemption),
)
