import { shallowReactive } from 'vue'
import { useAction } from '../guards/useAction'

export interface OfflineNotice {
  tagline?: string
  sign?: string
  heading: string
  paragraph: string
}

export interface RoadblockNotice {
  texts: { retry: string; signOut: string; contact: string }
  retry: () => unknown
  /** What the page tries by itself as soon as the phone is online again. By default, the same as `retry`. */
  retryAlone?: () => unknown
  /** Missing on the guests' website, where nobody is signed in. */
  signOut?: () => unknown
  contact: () => unknown
  /** Stays while the retry runs, with a spinner, and leaves only when that worked. */
  staysUntilRetried: boolean
}

/** What covers the page at the moment. Without a network that notice comes first: the other one waits behind it. */
export const notices = shallowReactive<{ offline?: OfflineNotice; roadblock?: RoadblockNotice }>({})

/** Retries, one at a time. One that fails has shown the next notice by then or throws; either way a notice stays. */
export const { run: retryStart, busy: isRetrying } = useAction(async (isPressed: boolean): Promise<void> => {
  const notice = notices.roadblock
  if (!notice) return
  const leave = () => notices.roadblock === notice && (notices.roadblock = undefined)
  if (isPressed && !notice.staysUntilRetried) leave()
  await (isPressed ? notice.retry() : (notice.retryAlone ?? notice.retry)())
  leave()
})
