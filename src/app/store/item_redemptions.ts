import { defineStore } from 'pinia'
import { isNumber, isText, isTextOrNull, shape } from '@/shell/guards/shape'
import type { ItemRedemption } from '@/shell/records/gifts'
import { useListResource } from '../requests/useListResource'

const isRedemption = shape<ItemRedemption>({
  id: isNumber,
  status: isText,
  brand: isText,
  redemption_value: isNumber,
  send_key: isTextOrNull,
})

export const useItemRedemptionsStore = defineStore('item_redemptions', () =>
  useListResource('item_redemptions', isRedemption),
)
