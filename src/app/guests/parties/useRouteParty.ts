import { computed, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { sayWhy } from '../../common/lateNews/lateNews'
import { useScreenLoad } from '../../common/useScreenLoad'
import { useRsvpContactsStore } from '../../store/rsvp_contacts'
import { useRsvpResponsesStore } from '../../store/rsvp_responses'
import { GUEST_LIST, idInRoute } from '../shared/guestHelpers'

/** The party of the guest in the route. If it does not exist, this redirects to the guest list. */
export function useRouteParty() {
  const router = useRouter()
  const guestId = idInRoute(useRoute().params.GUEST)
  const list = useRsvpContactsStore()
  const responses = useRsvpResponsesStore()
  const { isLoading, loadingError, isCovered, showThenRefresh, loadData } = useScreenLoad([list, responses])

  const isLoaded = computed(() => !isCovered.value)
  const party = computed(() => {
    const guest = isLoaded.value ? list.findGuestById(guestId) : null
    return guest ? list.findGroupById(guest.guest_group_id) : undefined
  })
  const isLocked = computed(
    () =>
      !!party.value && (responses.hasRespondedToRsvp(guestId) || responses.hasGroupResponded(party.value.id)),
  )

  let wasThere = false
  watch(
    [isLoaded, party],
    () => {
      if (!isLoaded.value) return
      wasThere ||= Boolean(party.value)
      if (party.value) return
      if (!wasThere) sayWhy('This guest is no longer on your list.')
      void router.replace(GUEST_LIST)
    },
    { immediate: true },
  )
  void showThenRefresh()

  return { guestId, party, isLocked, isLoading, loadingError, loadData }
}
