import { scrollBehavior } from '@/ui/scrolling'

export const DEALS_TILE = 'dash-deals-tile'

const AIM_AGAIN = 700
const ARRIVED = 2_200

/**
 * Tiles on the way there grow as they load and push the wanted one further, so it is aimed at again, unless the
 * couple scrolls by themselves.
 */
export function scrollToTile(id: string): void {
  const behavior = scrollBehavior()
  const aim = () => document.getElementById(id)?.scrollIntoView({ behavior })
  const again = setInterval(aim, AIM_AGAIN)
  const stop = () => clearInterval(again)
  for (const ownMove of ['touchstart', 'wheel', 'keydown']) {
    window.addEventListener(ownMove, stop, { once: true, passive: true })
  }
  setTimeout(stop, ARRIVED)
  aim()
}
