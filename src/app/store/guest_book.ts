import { defineStore } from 'pinia'
import { shallowReactive, toRefs } from 'vue'
import type { GuestBookEntry } from '@/shell/records/website'
import { useResource } from '../core/requests/useResource'

export const useGuestBook = defineStore('guest_book', () => {
  const state = shallowReactive({ guest_book: [] as GuestBookEntry[] })
  const { _ts, load, outdated } = useResource('guest_book', state)

  /** Takes the list that came back with a guest's entry. */
  function update_guest_book(entries: GuestBookEntry[]): void {
    state.guest_book = entries
    outdated()
  }

  return { ...toRefs(state), _ts, load, update_guest_book }
})
