import { computed } from 'vue'
import { useReturn } from '@/shell/now'
import { useCatchingUp, useScreenLoad } from '../../common/useScreenLoad'
import { useAssistantStore } from '../../store/assistant'
import { useCartStore } from '../../store/cart'
import { useDetailStore } from '../../store/detail'
import { useGuestBookStore } from '../../store/guest_book'
import { useItemsStore } from '../../store/items'
import { useRegistrantsStore } from '../../store/registrants'
import { useRegistryLinksStore } from '../../store/registrylinks'
import { useSiteStore } from '../../store/site'
import { useSiteModulesStore } from '../../store/site_modules'
import { useUserStore } from '../../store/user'
import { isEditor } from '../shared/coupleOnly'

/** Reloads the website. Data for the couple's editor dialogs is loaded by these. */
export function useSiteData() {
  // Without this data, an editor dialog would open empty and overwrite the saved values.
  const essentials = [useSiteModulesStore(), useDetailStore(), useSiteStore()]
  const extras = [
    useItemsStore(),
    useAssistantStore(),
    useRegistrantsStore(),
    useCartStore(),
    useGuestBookStore(),
    useRegistryLinksStore(),
    useUserStore(),
  ]
  const { loadingError, loadData } = useScreenLoad(essentials)
  useCatchingUp(extras)

  function load(): void {
    void loadData()
    void Promise.allSettled(extras.map((module) => module.load()))
  }

  load()
  // Guests keep the website open for days. The couple may have moved the wedding since.
  useReturn(() => isEditor() || essentials.forEach((module) => void module.refresh()))
  return { isThere: computed(() => essentials.every(({ _ts }) => _ts > 0)), loadingError, load }
}
