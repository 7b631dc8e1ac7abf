import { useRoute, useRouter } from 'vue-router'
import { NOT_FOUND } from '../../common/routing/routeMeta'

/** Tells whether a menu entry leads to the screen shown. Sub-pages carry its title, or say which entry is theirs. */
export function useCurrentEntry() {
  const router = useRouter()
  const route = useRoute()
  return (entry: { name: string; to: string }): boolean => {
    const { name } = router.resolve(entry.to).meta
    return (name === route.meta.name && name !== NOT_FOUND) || route.meta.menuItemName === entry.name
  }
}
