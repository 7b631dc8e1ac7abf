import { useEventListener, useIntervalFn } from '@vueuse/core'
import { effectScope, onScopeDispose } from 'vue'
import { scrollBehavior } from '@/ui/scrolling'

export const DEALS_TILE = 'dash-deals-tile'

const LOOK_EVERY = 100
/** The page has arrived once it has stood still for this long. */
const STILL = 600
/** Tiles that load later than this no longer move the page. */
const FOLLOWED_FOR = 10_000

/**
 * Scrolls to a tile, and the page takes no taps on the way. What grows as it loads pushes the tile further, so it
 * is aimed at again, until the couple does something themselves.
 */
export function scrollToTile(id: string): void {
  const tile = document.getElementById(id)
  // The call to action that asked for it may be gone before the page has arrived.
  const scope = effectScope(true)
  if (tile) scope.run(() => follow(tile, () => scope.stop()))
}

function follow(tile: HTMLElement, end: () => void) {
  const startedAt = Date.now()
  let movedAt = startedAt
  let last = { scrollY: window.scrollY, layout: '' }
  let hasArrived = false
  let isInterrupted = false

  const rest = (isResting: boolean) => document.body.classList.toggle('wv-resting', isResting)

  function look() {
    const now = { scrollY: window.scrollY, layout: `${tile.offsetTop} ${document.body.offsetHeight}` }
    const hasGrown = now.layout !== last.layout
    const hasMoved = now.scrollY !== last.scrollY
    last = now
    if (hasGrown || hasMoved) movedAt = Date.now()
    // A finger that comes down on the way can stop the scrolling.
    const isStuck = !hasMoved && !hasArrived
    if (!isInterrupted && (hasGrown || isStuck)) tile.scrollIntoView({ behavior: scrollBehavior() })

    hasArrived ||= Date.now() - (isInterrupted ? startedAt : movedAt) >= STILL
    rest(!hasArrived)
    if (!tile.isConnected || (hasArrived && isInterrupted) || Date.now() - startedAt > FOLLOWED_FOR) end()
  }

  useEventListener(['touchmove', 'wheel', 'keydown'], () => (isInterrupted = true), { passive: true })
  useEventListener('pointerdown', () => (isInterrupted ||= hasArrived))
  useIntervalFn(look, LOOK_EVERY)
  onScopeDispose(() => rest(false))
  look()
}
