import { onScopeDispose } from 'vue'

const SEEN_FROM = 0.9

/** Tells once that every element has been in view, at any time and not necessarily together. */
export function useAllSeen(onAllSeen: () => void) {
  const unseen = new Set<Element>()
  const observer = new IntersectionObserver(
    (entries) => {
      for (const { target, intersectionRatio } of entries) {
        if (intersectionRatio >= SEEN_FROM) unseen.delete(target)
      }
      if (unseen.size > 0) return
      observer.disconnect()
      onAllSeen()
    },
    { threshold: SEEN_FROM },
  )
  onScopeDispose(() => observer.disconnect())

  return function watchFor(elements: Element[]): void {
    for (const element of elements) {
      unseen.add(element)
      observer.observe(element)
    }
  }
}
