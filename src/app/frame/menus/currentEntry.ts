import { useRoute, useRouter } from 'vue-router'
import { NOT_FOUND } from '../../common/routing/routeMeta'

/**
 * Returns whether a menu entry belongs to the current screen. Sub-pages have the title of their entry, or name it.
 */
export function useCurrentEntry() {
  const router = useRouter()
  const route = useRoute()
  return (entry: { name: string; to: string }): boolean => {
    const { name } = router.resolve(entry.to).meta
    return (name === route.meta.name && name !== NOT_FOUND) || route.meta.menuItemName === entry.name
  }
}
