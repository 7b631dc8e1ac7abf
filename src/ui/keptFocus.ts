/** Where the focus is: the control, then the elements around it, each with its neighbours in the list. */
export type FocusPlace = { element: HTMLElement; neighbours: (Element | null)[] }[]

const CONTROLS = 'a, button, input, select, textarea'

let current: FocusPlace = []
/** A control that was disabled while it had the focus, and the element that has the focus meanwhile. */
let waiting: { control: HTMLElement; place: Element | null } | undefined

const isUsable = (element: HTMLElement) => element.isConnected && !element.matches('button:disabled')

function placeOf(target: EventTarget | null): FocusPlace {
  const place: FocusPlace = []
  let element = target instanceof HTMLElement ? target : null
  for (; element && element !== document.body; element = element.parentElement) {
    place.push({ element, neighbours: [element.nextElementSibling, element.previousElementSibling] })
  }
  return place
}

function takesFocus(element: HTMLElement): boolean {
  if (!element.matches(CONTROLS) && !element.hasAttribute('tabindex')) element.tabIndex = -1
  element.focus({ preventScroll: true })
  return document.activeElement === element
}

/**
 * The entry after a deleted one, or the one before it. It gets the focus as a whole, because a key that is still held
 * would press a button in it.
 */
function neighbourOf(
  { element, neighbours }: FocusPlace[number],
  list: HTMLElement,
): HTMLElement | undefined {
  if (element.isConnected || element.matches(CONTROLS)) return undefined
  const isEntry = (one: Element | null) =>
    one?.parentElement === list &&
    one.tagName === element.tagName &&
    one.classList[0] === element.classList[0]
  const entry = neighbours.find(isEntry)
  entry?.toggleAttribute('data-next-entry', true)
  return entry as HTMLElement | undefined
}

export const focusedPlace = () => current

/**
 * Moves the focus back to a control. If it no longer exists, the focus goes to the next entry of its list, or else to
 * the element around it.
 */
export function returnFocus(place: FocusPlace): void {
  for (const [index, { element }] of place.entries()) {
    if (!isUsable(element)) continue
    const neighbour = place[index - 1] && neighbourOf(place[index - 1]!, element)
    if ((neighbour && takesFocus(neighbour)) || takesFocus(element)) return
  }
}

/**
 * Removes the focus, so that the next screen's title takes it, even if the focused element (a tab, a menu) stays on
 * the page.
 */
export function dropFocus(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
  current = []
  waiting = undefined
}

function onChange(): void {
  const { activeElement } = document
  if (waiting && waiting.place === activeElement && isUsable(waiting.control)) {
    waiting.control.focus({ preventScroll: true })
  }
  const control = current[0]?.element
  if (!control || isUsable(control) || ![document.body, control].includes(activeElement as HTMLElement))
    return
  returnFocus(current)
  waiting = control.isConnected ? { control, place: document.activeElement } : undefined
}

/**
 * If the focused control is removed or disabled, browsers move the focus to the top of the page. This keeps it near
 * the control instead, so that keyboard and screen reader users keep their place.
 */
export function keepFocus(): void {
  document.addEventListener('focusin', ({ target }) => (current = placeOf(target)))
  new MutationObserver(onChange).observe(document.body, {
    childList: true,
    subtree: true,
    attributeFilter: ['disabled'],
  })
}
