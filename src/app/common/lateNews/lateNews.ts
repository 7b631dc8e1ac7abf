import { shallowReactive } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { useHasLeft } from '@/shell/guards/useAction'

export interface LateNews {
  text: string
  isGood: boolean
  /** A screen where the couple can see to it. */
  way?: { to: string; text: string }
}

const GOOD_NEWS_STAYS = 8_000

/** What `LateNews` shows over every screen. */
export const lateNews = shallowReactive(new Set<LateNews>())

/**
 * For what goes on after its screen was left: `tell` says how it ended, wherever the couple is by then. It keeps
 * silent as long as the screen is there, or there again, since that says so itself.
 */
export function useLateNews() {
  const router = useRouter()
  const { path } = useRoute()
  const hasLeft = useHasLeft()
  return function tell(news: LateNews): void {
    if (!hasLeft() || router.currentRoute.value.path === path) return
    lateNews.add(news)
    if (news.isGood) setTimeout(() => lateNews.delete(news), GOOD_NEWS_STAYS)
  }
}
