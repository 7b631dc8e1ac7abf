import { whenever } from '@vueuse/core'
import { computed } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import type { RsvpGuestGroup } from '@/shell/records/guests'
import { sayWhy } from '../../common/lateNews/lateNews'
import { useScreenLoad } from '../../common/useScreenLoad'
import { useRsvpContactsStore } from '../../store/rsvp_contacts'
import { useRsvpResponsesStore } from '../../store/rsvp_responses'
import { GUEST_LIST, idInRoute } from '../shared/guestHelpers'

/**
 * The party of the guest in the route. It stays the same if the partner moves or deletes this guest. If the party does
 * not exist, this redirects to the guest list.
 */
export function useRouteParty() {
  const router = useRouter()
  const guestId = idInRoute(useRoute().params.GUEST)
  const list = useRsvpContactsStore()
  const responses = useRsvpResponsesStore()
  const { isLoading, loadingError, isCovered, ensureData, loadData } = useScreenLoad([list, responses])

  const isLoaded = computed(() => !isCovered.value)
  const party = computed<RsvpGuestGroup | undefined>((opened) => {
    if (!isLoaded.value) return opened
    const ownId = list.findGuestById(guestId)?.guest_group_id
    return list.findGroupById(opened?.id ?? 0) ?? list.findGroupById(ownId ?? 0)
  })
  const isLocked = computed(
    () =>
      !!party.value && (responses.hasRespondedToRsvp(guestId) || responses.hasGroupResponded(party.value.id)),
  )

  function giveUp(): void {
    sayWhy('This guest is no longer on your list.')
    void router.replace(GUEST_LIST)
  }
  whenever(() => isLoaded.value && !party.value, giveUp, { immediate: true })

  // The partner may have added the guest a moment ago.
  void (list.findGuestById(guestId) ? ensureData() : loadData())

  return { guestId, party, isLocked, isLoading, loadingError, loadData }
}
