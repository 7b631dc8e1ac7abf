import { useEventListener, useIntervalFn } from '@vueuse/core'
import { effectScope, onScopeDispose } from 'vue'
import { scrollBehavior } from '@/ui/scrolling'

export const DEALS_TILE = 'dash-deals-tile'

const LOOK_EVERY = 100
/** Scrolling counts as finished after this time without movement, in milliseconds. */
const STILL = 600
/** After this time, tiles that finish loading no longer cause scrolling. */
const FOLLOWED_FOR = 10_000

/**
 * Scrolls to a tile; taps are ignored meanwhile. Content that loads can move the tile, so the scrolling is corrected
 * until the couple scrolls or taps.
 */
export function scrollToTile(id: string): void {
  const tile = document.getElementById(id)
  // Must continue even if the call to action that started it disappears.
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
    // Touching the screen can stop the scrolling.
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
