import { shallowReactive } from 'vue'
import { useHasLeft } from '@/shell/guards/useAction'

export interface LateNews {
  text: string
  isGood: boolean
  /** Good news with something to remember goes only when the couple dismisses it, as bad news does. */
  stays?: boolean
  /** What it is about; a screen that tells of that itself can take the news away with `forgetNews`. */
  topic?: string
  /** A screen where the couple can see to it. */
  way?: { to: string; text: string }
}

const GOOD_NEWS_STAYS = 8_000

/** What `LateNews` shows over every screen. */
export const lateNews = shallowReactive(new Set<LateNews>())

export function forgetNews(topic: string): void {
  for (const news of lateNews) if (news.topic === topic) lateNews.delete(news)
}

export function showNews(news: LateNews): void {
  for (const old of lateNews) if (old.text === news.text) lateNews.delete(old)
  lateNews.add(news)
  if (news.isGood && !news.stays) setTimeout(() => lateNews.delete(news), GOOD_NEWS_STAYS)
}

/** For a screen that leads to another one instead of opening: `text` says why. */
export const sayWhy = (text: string) => lateNews.add({ text, isGood: false })

/** For what goes on after its screen was left: `tell` says how it ended, wherever the couple is by then. */
export function useLateNews() {
  const hasLeft = useHasLeft()
  return function tell(news: LateNews): void {
    if (hasLeft()) showNews(news)
  }
}
