/** Minimum width of the window for each number of cards. */
const listSizeBreakpoints = [
  [1200, 5],
  [991, 4],
  [650, 3],
] as const

export const cardsToShow = (width: number): number =>
  listSizeBreakpoints.find(([breakpoint]) => width > breakpoint)?.[1] ?? 1
