export const DEALS_TILE = 'dash-deals-tile'

const SETTLED = 700

/** Tiles on the way there grow as they load and push the wanted one further, so it is aimed at once more. */
export function scrollToTile(id: string, corrections = 3): void {
  const tile = document.getElementById(id)
  if (!tile) return
  tile.scrollIntoView({ behavior: 'smooth' })
  if (corrections > 0) setTimeout(() => scrollToTile(id, corrections - 1), SETTLED)
}
