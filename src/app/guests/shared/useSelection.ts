import { computed, reactive, shallowReactive } from 'vue'
import type { RsvpGuest } from '@/shell/records/guests'

/** The selected guests of a list, kept when the page changes. Do not destructure it: its properties are not refs. */
export function useSelection(
  shownGuests: () => RsvpGuest[],
  canTick: (guest: RsvpGuest) => boolean = () => true,
) {
  const ticked = shallowReactive(new Set<number>())
  const tickable = computed(() => shownGuests().filter(canTick))
  const isPageTicked = computed(
    () => tickable.value.length > 0 && tickable.value.every(({ id }) => ticked.has(id)),
  )

  const tick = (ids: number[]) => ids.forEach((id) => ticked.add(id))
  const untick = (ids: number[]) => ids.forEach((id) => ticked.delete(id))
  const untickPage = () => untick(shownGuests().map(({ id }) => id))

  /** A selected guest can always be deselected. */
  function toogle(guest: RsvpGuest): void {
    if (!ticked.delete(guest.id) && canTick(guest)) ticked.add(guest.id)
  }

  return reactive({
    /** The ids, in the order of selection. */
    selectedContacts: computed(() => [...ticked]),
    isPageTicked,
    canTickPage: computed(() => tickable.value.length > 0),
    has: (id: number) => ticked.has(id),
    canTick,
    toogle,
    togglePage: () => (isPageTicked.value ? untickPage() : tick(tickable.value.map(({ id }) => id))),
    tick,
    untick,
    untickPage,
    clear: () => ticked.clear(),
  })
}

export type Selection = ReturnType<typeof useSelection>
