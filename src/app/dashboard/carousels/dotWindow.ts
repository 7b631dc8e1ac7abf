const carouselMaxDotCount = 7
const half = Math.floor(carouselMaxDotCount / 2)

/** A long row shows only seven dots, with the current one in the middle. */
export function dotWindow(current: number, count: number) {
  const lastStart = count - 1 - 2 * half
  const start = Math.max(0, Math.min(current - half, lastStart))
  const end = Math.min(start + 2 * half, count - 1)
  return { start, end, centre: Math.floor((start + end) / 2) }
}
