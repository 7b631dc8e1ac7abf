const NARROW = 615
const SMALLEST = 18
const FULL_LINE = 1.2
const AIR = 5

/** Reduces the font size of the couple's names if they do not fit, and always on narrow pages. */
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
