import { computed } from 'vue'
import { useDetailStore } from '../store/detail'
import { useSiteStore } from '../store/site'

/** The day of the couple's event: the website's, else the one of the wedding details. */
export function useEventDate() {
  const detail = useDetailStore()
  const site = useSiteStore()
  return computed(() => site.event_date || detail.date)
}
