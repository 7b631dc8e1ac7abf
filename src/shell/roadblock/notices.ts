import { createApp, shallowReactive } from 'vue'
import PageNotices from './PageNotices.vue'

export interface OfflineNotice {
  tagline?: string
  sign?: string
  heading: string
  paragraph: string
}

export interface RoadblockNotice {
  texts: { retry: string; signOut: string; contact: string }
  retry: () => unknown
  signOut: () => unknown
  contact: () => unknown
  /** Stays while the retry runs, with a spinner, and leaves only when that worked. */
  staysUntilRetried: boolean
}

/** What covers the page at the moment. Without a network that notice comes first: the other one waits behind it. */
export const notices = shallowReactive<{ offline?: OfflineNotice; roadblock?: RoadblockNotice }>({})

let mounted = false

/** The notices live outside the page's own view, which may not have started at all. */
export function mountNotices(): void {
  if (mounted) return
  mounted = true
  createApp(PageNotices).mount(document.body.appendChild(document.createElement('div')))
}
