import type { SiteModuleKey } from '@/shell/records/site'
import { isMotionReduced } from '@/ui/scrolling'

/** The id of a section's root element. */
export const sectionId = (key: SiteModuleKey) =>
  key === 'RECEPTION_LOCATION' ? 'module_reception' : `module_${key.toLowerCase()}`

/** The total height of the sticky bars. */
function coveredHeight(): number {
  const header = document.getElementById('header-sticky')
  if (!header) return 0
  const { top, position } = getComputedStyle(header)
  return (parseFloat(top) || 0) + (position === 'sticky' ? header.offsetHeight : 0)
}

/** Scrolls an element to just below the sticky header. Does nothing if it is not on the page. */
export function scrollToModule(id: string): void {
  const element = document.getElementById(id)
  if (!element?.offsetParent) return
  const top = element.getBoundingClientRect().top + scrollY - coveredHeight()
  scrollTo({ left: 0, top, behavior: isMotionReduced() ? 'instant' : 'smooth' })
}

/** The section that the page is scrolling to. `useArrival` corrects the position while the sections above it load. */
export const destination: { id?: string; isChosen?: boolean } = {}

/** Scrolls to a section and moves the focus to it. */
export function scrollToSiteModule(key: SiteModuleKey): void {
  destination.id = sectionId(key)
  destination.isChosen = true
  scrollToModule(destination.id)
  focusSection(destination.id)
}

export function focusSection(id: string): void {
  const section = document.getElementById(id)
  const start = section?.querySelector<HTMLElement>('h2') ?? section
  if (!start) return
  start.tabIndex = -1
  start.focus({ preventScroll: true })
}
