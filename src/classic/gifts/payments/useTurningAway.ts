import { onMounted } from 'vue'
import { router } from '../../shell/navigation/router'

/** Sends a couple that a screen is not for on to its payment settings; until then the screen shows that it waits. */
export function useTurningAway(isMeant: () => boolean): boolean {
  const isOpen = isMeant()
  if (!isOpen) onMounted(() => router.replaceHash('edit/payments'))
  return isOpen
}
