import { onMounted } from 'vue'
import { router } from '../../shell/navigation/router'

/** Redirects couples for whom a screen is not available to the payment settings. */
export function useTurningAway(isMeant: () => boolean): boolean {
  const isOpen = isMeant()
  if (!isOpen) onMounted(() => router.replaceHash('edit/payments'))
  return isOpen
}
