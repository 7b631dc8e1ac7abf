/** How many gift cards stand side by side in a window of this width. */
export function cardsPerPage(width: number): number {
  if (width > 1200) return 5
  if (width > 991) return 4
  return width > 650 ? 3 : 1
}
