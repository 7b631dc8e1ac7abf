import { computed } from 'vue'
import type { SiteModule, SiteModuleKey } from '@/shell/records/site'
import { useBridgeThreadStore } from '../../store/bridge_thread'
import { useItemsStore } from '../../store/items'
import { useSiteStore } from '../../store/site'
import { useSiteModulesStore } from '../../store/site_modules'
import { scrollToSiteModule } from '../shared/scrolling'
import { hasNothingToList } from '../sections/registry/itemRules'

const neverInMenu = [
  'GreetingModule',
  'ReceptionLocationModule',
  'TravelAndAccommodationModule',
  'GuestResourcesModule',
  'ContactUsModule',
  'WeddingDateModule',
]

const labels = new Map<string, [wedding: string, anniversary?: string]>([
  ['Cover Module', ['Top']],
  ['Wedding Location', ['Wedding Info', 'Vow Renewal']],
  ['Registry Items', ['Registry']],
  ['Donations', ['Gift Any Amount']],
  ['Honeymoon', ['Honeymoon', 'Anniversary Trip']],
])

/** The menu entry for a section. */
function checkmodules(name: string, isAnniversary: boolean): string {
  const [wedding = name, anniversary = wedding] = labels.get(name) ?? []
  return isAnniversary ? anniversary : wedding
}

/** The sections in the header's menu. The editor also shows only the published ones. */
export function useHeaderMenu() {
  const items = useItemsStore()
  const site = useSiteStore()
  const sections = useSiteModulesStore()
  const updates = useBridgeThreadStore()

  function isOffered({ component_name }: SiteModule): boolean {
    if (component_name === 'UpdatesModule') return updates.bridge_thread.length > 0
    if (component_name === 'RegistryItemsModule') return items.itemCount > 0
    if (component_name !== 'DonationsModule') return !neverInMenu.includes(component_name)
    return (
      items.itemCount > 0 && !sections.topMenus.some((one) => one.component_name === 'RegistryItemsModule')
    )
  }

  const headerMenu = computed(() =>
    sections.topMenus.filter(isOffered).map(({ module_key, module_data, name, isActive }) => ({
      key: module_key,
      label: checkmodules(module_data?.name ?? name, site.isAnniversaryEvent),
      isActive,
    })),
  )

  const handleMenuClick = (key: SiteModuleKey) =>
    scrollToSiteModule(
      key === 'REGISTRY_ITEMS' && items.anyAmountItem && hasNothingToList(items) ? 'DONATIONS' : key,
    )

  return { headerMenu, handleMenuClick }
}
