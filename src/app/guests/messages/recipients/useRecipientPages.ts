import { computed, ref, watch } from 'vue'
import type { RsvpGuest } from '@/shell/records/guests'
import { plainText } from '@/shell/plainText'
import { addressOf } from './recipients'

const PAGE_SIZE = 10

const sameGuests = (some: RsvpGuest[], others: RsvpGuest[]) =>
  some.length === others.length && some.every(({ id }, index) => id === others[index]?.id)

/** The guests without their parties, with search by name or e-mail address, ten per page. */
export function useRecipientPages(allGuests: () => RsvpGuest[]) {
  const searchText = ref('')
  const pageNr = ref(0)

  const searchable = computed(() =>
    allGuests().map((guest) => ({
      guest,
      text: plainText(`${guest.fname ?? ''} ${guest.lname ?? ''}\n${addressOf(guest)}`),
    })),
  )
  const filteredGuests = computed(() => {
    const wanted = plainText(searchText.value)
    return searchable.value.filter(({ text }) => text.includes(wanted)).map(({ guest }) => guest)
  })
  const first = computed(() => pageNr.value * PAGE_SIZE)
  const guests = computed(() => filteredGuests.value.slice(first.value, first.value + PAGE_SIZE))

  /** The props of `ListPager`; `undefined` if there is only one page. */
  const pager = computed(() => {
    const total = filteredGuests.value.length
    return total > PAGE_SIZE && { start: first.value + 1, end: first.value + guests.value.length, total }
  })

  watch(filteredGuests, (now, before) => {
    if (!sameGuests(now, before)) pageNr.value = 0
  })

  return { searchText, pageNr, guests, pager }
}
