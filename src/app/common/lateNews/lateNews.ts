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

const NEWS_STAYS = 8_000

/** The messages that `LateNews` shows on every screen. */
export const lateNews = shallowReactive(new Set<LateNews>())

export function forgetNews(topic: string): void {
  for (const news of lateNews) if (news.topic === topic) lateNews.delete(news)
}

const removeLater = (news: LateNews) => setTimeout(() => lateNews.delete(news), NEWS_STAYS)

export function showNews(news: LateNews): void {
  for (const old of lateNews) if (old.text === news.text) lateNews.delete(old)
  lateNews.add(news)
  if (news.isGood && !news.stays) removeLater(news)
}

/** For a screen that redirects instead of opening: `text` explains why. */
export function sayWhy(text: string): void {
  const news: LateNews = { text, isGood: false }
  showNews(news)
  removeLater(news)
}

/** For actions that continue after their screen was closed: `tell` shows the result on the current screen. */
export function useLateNews() {
  const hasLeft = useHasLeft()
  return function tell(news: LateNews): void {
    if (hasLeft()) showNews(news)
  }
}
