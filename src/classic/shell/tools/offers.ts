import { trackGAView } from '@/shell/native/trackGA'

let openedHeadings = new WeakSet<Element>()

function reportTap({ target }: MouseEvent): void {
  if (!(target instanceof Element)) return
  const heading = target.closest<HTMLElement>('.offer-heading')
  if (heading && !openedHeadings.has(heading)) {
    openedHeadings.add(heading)
    trackGAView(`/offer/${heading.dataset.id}-open`)
  }
  const panel = target.closest('a')?.closest<HTMLElement>('.offers .panel-collapse')
  if (panel) trackGAView(`/offer/${panel.dataset.id}-click`)
}

/** Reports to analytics which offers were opened (once each), and which links were followed. */
export function trackOffersStart(): void {
  openedHeadings = new WeakSet()
  document.addEventListener('click', reportTap)
}

export const trackOffersStop = () => document.removeEventListener('click', reportTap)
