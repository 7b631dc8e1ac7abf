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
  /** Called automatically as soon as the phone is online again. Default: `retry`. */
  retryAlone?: () => unknown
  /** Missing on the guests' website, which has no sign-out. */
  signOut?: () => unknown
  contact: () => unknown
  /** Stays open with a spinner during the retry, and closes only if that succeeds. */
  staysUntilRetried: boolean
}

/** The notice that covers the page. While the device is offline, that notice takes precedence. */
export const notices = shallowReactive<{ offline?: OfflineNotice; roadblock?: RoadblockNotice }>({})

/** Runs one retry at a time. If it fails, the notice stays, or a new one replaces it. */
export const { run: retryStart, busy: isRetrying } = useAction(async (isPressed: boolean): Promise<void> => {
  const notice = notices.roadblock
  if (!notice) return
  const leave = () => notices.roadblock === notice && (notices.roadblock = undefined)
  if (isPressed && !notice.staysUntilRetried) leave()
  await (isPressed ? notice.retry() : (notice.retryAlone ?? notice.retry)())
  leave()
})
