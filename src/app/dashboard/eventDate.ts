import { computed } from 'vue'
import { useDetail } from '../store/detail'
import { useSite } from '../store/site'

/** The day of the couple's event: the website's, else the one of the wedding details. */
export function useEventDate() {
  const detail = useDetail()
  const site = useSite()
  return computed(() => site.event_date || detail.date)
}
