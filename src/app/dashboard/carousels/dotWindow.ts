const MOST_BESIDE = 3

/** Which dots of a long row show: seven around the current one. The row is shifted until the centre one is central. */
export function dotWindow(current: number, count: number) {
  const lastStart = count - 1 - 2 * MOST_BESIDE
  const start = Math.max(0, Math.min(current - MOST_BESIDE, lastStart))
  const end = Math.min(start + 2 * MOST_BESIDE, count - 1)
  return { start, end, centre: Math.floor((start + end) / 2) }
}
