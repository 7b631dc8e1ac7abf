export type TabName = 'dashboard' | 'registry' | 'site' | 'deals' | 'rsvp'

export interface BarTab {
  name: TabName
  title: string
  mobileTitle: string
  /** A target as the page's own link component takes it. */
  href: string
  active: boolean
}

/** Couples with the classic registry page have no website of their own yet. */
export function websiteTabLabel(usesSite: boolean, isRenamed: boolean): string {
  if (!usesSite) return 'Design'
  return isRenamed ? 'Your Page' : 'Website'
}
