const NARROW = 615
const SMALLEST = 18
const FULL_LINE = 1.2
const AIR = 5

/** Sets the couple's names smaller where they would not fit into their place, and on a narrow page in any case. */
export function fitNames(page: HTMLElement): void {
  const place = page.querySelector<HTMLElement>('#names')
  const names = place?.querySelector('span')
  if (!place || !names) return
  place.style.fontSize = ''
  const isTooHigh = () => names.offsetHeight >= place.offsetHeight * FULL_LINE
  if (!names.offsetHeight || (!isTooHigh() && page.offsetWidth > NARROW)) return
  for (let size = parseInt(getComputedStyle(place).fontSize); size >= SMALLEST; size--) {
    place.style.fontSize = `${size}px`
    if (isTooHigh()) continue
    place.style.fontSize = `${size - AIR}px`
    return
  }
}
