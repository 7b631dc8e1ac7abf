import type { SiteModuleKey } from '@/shell/records/site'
import { isMotionReduced } from '@/ui/scrolling'

/** The id of a section's root element. */
export const sectionId = (key: SiteModuleKey) =>
  key === 'RECEPTION_LOCATION' ? 'module_reception' : `module_${key.toLowerCase()}`

/** How far down the screen the website's header reaches while it sticks, with the couple's own bars above it. */
function coveredHeight(): number {
  const header = document.getElementById('header-sticky')
  return header ? (parseFloat(getComputedStyle(header).top) || 0) + header.offsetHeight : 0
}

/** Brings an element to just below the sticky header; one that is not on the page scrolls nothing. */
export function scrollToModule(id: string): void {
  const element = document.getElementById(id)
  if (!element?.offsetParent) return
  const top = element.getBoundingClientRect().top + scrollY - coveredHeight()
  scrollTo({ left: 0, top, behavior: isMotionReduced() ? 'instant' : 'smooth' })
}

/** The section that the page is on its way to; `useArrival` keeps after it while those above it grow. */
export const destination: { id?: string } = {}

export function scrollToSiteModule(key: SiteModuleKey): void {
  destination.id = sectionId(key)
  scrollToModule(destination.id)
}
