import { shallowReactive } from 'vue'

export interface OfflineNotice {
  tagline?: string
  sign?: string
  heading: string
  paragraph: string
}

export interface RoadblockNotice {
  texts: { retry: string; signOut: string; contact: string }
  retry: () => unknown
  /** Missing on the guests' website, where nobody is signed in. */
  signOut?: () => unknown
  contact: () => unknown
  /** Stays while the retry runs, with a spinner, and leaves only when that worked. */
  staysUntilRetried: boolean
}

/** What covers the page at the moment. Without a network that notice comes first: the other one waits behind it. */
export const notices = shallowReactive<{ offline?: OfflineNotice; roadblock?: RoadblockNotice }>({})
