export type TabName = 'dashboard' | 'registry' | 'site' | 'deals' | 'rsvp'

export interface BarTab {
  name: TabName
  title: string
  mobileTitle: string
  /** The target, for the page's link component. */
  href: string
  active: boolean
}

/** Couples with the classic registry page have no website yet, so the tab has another name. */
export function websiteTabLabel(usesSite: boolean, isRenamed: boolean): string {
  if (!usesSite) return 'Design'
  return isRenamed ? 'Your Page' : 'Website'
}
