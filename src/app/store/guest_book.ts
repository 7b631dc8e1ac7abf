import { defineStore } from 'pinia'
import { isNumber, isText, shape } from '@/shell/guards/shape'
import type { GuestBookEntry } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'

const isGuestBookEntry = shape<GuestBookEntry>({
  id: isNumber,
  name: isText,
  message: isText,
  created_at: isText,
})

export const useGuestBookStore = defineStore('guest_book', () =>
  useListResource('guest_book', isGuestBookEntry),
)
