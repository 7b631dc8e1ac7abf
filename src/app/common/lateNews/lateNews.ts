import { shallowReactive } from 'vue'
import { useHasLeft } from '@/shell/guards/useAction'

export interface LateNews {
  text: string
  isGood: boolean
  /** Whether the message stays until it is dismissed, as error messages do. */
  stays?: boolean
  /** The topic. A screen that shows the same result itself removes the message with `forgetNews`. */
  topic?: string
  /** The path of a screen where the couple can continue. */
  way?: { to: string; text: string }
}

const GOOD_NEWS_STAYS = 8_000

/** The messages that `LateNews` shows on every screen. */
export const lateNews = shallowReactive(new Set<LateNews>())

export function forgetNews(topic: string): void {
  for (const news of lateNews) if (news.topic === topic) lateNews.delete(news)
}

export function showNews(news: LateNews): void {
  for (const old of lateNews) if (old.text === news.text) lateNews.delete(old)
  lateNews.add(news)
  if (news.isGood && !news.stays) setTimeout(() => lateNews.delete(news), GOOD_NEWS_STAYS)
}

/** For a screen that redirects instead of opening: `text` explains why. */
export const sayWhy = (text: string) => lateNews.add({ text, isGood: false })

/** For actions that continue after their screen was closed: `tell` shows the result on the current screen. */
export function useLateNews() {
  const hasLeft = useHasLeft()
  return function tell(news: LateNews): void {
    if (hasLeft()) showNews(news)
  }
}
