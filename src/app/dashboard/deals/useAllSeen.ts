/*
 * Reports once that a whole set of elements has been on screen, not necessarily together, by
 * collecting each one that gets visible enough.
 */
import { useIntersectionObserver } from '@vueuse/core'
import { shallowRef } from 'vue'

const SEEN_FROM = 0.9

/** Calls back once, after each element has been visible at some time. */
export function useAllSeen(onAllSeen: () => void) {
  const watched = shallowRef<HTMLElement[]>([])
  const seen = new Set<Element>()
  const { stop } = useIntersectionObserver(
    watched,
    (entries) => {
      for (const { target, intersectionRatio } of entries) {
        if (intersectionRatio >= SEEN_FROM) seen.add(target)
      }
      // An observer reports only changed elements, so the whole list is compared with those
      // collected so far.
      if (!watched.value.every((element) => seen.has(element))) return
      stop()
      onAllSeen()
    },
    { threshold: SEEN_FROM },
  )

  return function watchFor(elements: Element[]): void {
    watched.value = elements.filter((element) => element instanceof HTMLElement)
  }
}
