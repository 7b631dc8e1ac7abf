/** Wider than this, a window has that many gift cards side by side. */
const listSizeBreakpoints = [
  [1200, 5],
  [991, 4],
  [650, 3],
] as const

export const cardsToShow = (width: number): number =>
  listSizeBreakpoints.find(([breakpoint]) => width > breakpoint)?.[1] ?? 1
