import { defineStore } from 'pinia'
import type { GuestBookEntry } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'

export const useGuestBookStore = defineStore('guest_book', () => {
  const module = useListResource('guest_book', [] as GuestBookEntry[])

  /** Takes the list that came back with a guest's entry. */
  function update_guest_book(entries: GuestBookEntry[]): void {
    module.guest_book.value = entries
    module.outdated()
  }

  return { ...module, update_guest_book }
})
