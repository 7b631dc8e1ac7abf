import { computed } from 'vue'
import { useReturn } from '@/shell/now'
import { pageLoad } from '@/shell/pageLoad'
import { WV } from '@/shell/session/wv'
import { useCatchingUp, useScreenLoad } from '../../common/useScreenLoad'
import { useAssistantStore } from '../../store/assistant'
import { useBridgeThreadStore } from '../../store/bridge_thread'
import { useCartStore } from '../../store/cart'
import { useDetailStore } from '../../store/detail'
import { useGuestBookStore } from '../../store/guest_book'
import { useItemsStore } from '../../store/items'
import { useRegistrantsStore } from '../../store/registrants'
import { useRegistryLinksStore } from '../../store/registrylinks'
import { useSiteStore } from '../../store/site'
import { useSiteModulesStore } from '../../store/site_modules'
import { useUserStore } from '../../store/user'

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
    useBridgeThreadStore(),
  ]
  const { loadingError, loadData } = useScreenLoad(essentials)
  useCatchingUp(extras)

  function load(): Promise<boolean> {
    const isLoaded = loadData()
    void Promise.allSettled(extras.map((module) => module.load()))
    return isLoaded
  }

  // A tab that was closed is restored from the browser's cache, with the responses that the page had then.
  const isRestored = WV.first_replies && pageLoad()?.type === 'back_forward'
  void load().then(() => isRestored && load())
  // The page stays open for days. Meanwhile the partner may have rewritten a text, or the couple have moved the wedding.
  useReturn(load)
  return { isThere: computed(() => essentials.every(({ _ts }) => _ts > 0)), loadingError, load }
}
