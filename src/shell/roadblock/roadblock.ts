import { goTo } from '../pages'
import { pageSession } from '../session/session'
import { signUserOut } from '../session/signOut'
import { mountNotices } from './mountNotices'
import { notices, type RoadblockNotice } from './notices'

type RoadblockOptions = Partial<Omit<RoadblockNotice, 'retry'>>

/** Covers a page that cannot start, and offers three ways out. */
export function showRoadblock(retry: () => unknown, options: RoadblockOptions = {}): void {
  mountNotices()
  notices.roadblock = {
    texts: { retry: 'Retry', signOut: 'Sign Out & Try Again', contact: 'Contact Us' },
    signOut: signUserOut,
    contact: () => goTo(`${pageSession.wvHost}ContactUs`),
    staysUntilRetried: false,
    ...options,
    retry,
  }
}

/** For a page whose start failed; "Retry" starts it again. */
export function showFailedToLoadUserData(retry: () => unknown): void {
  showRoadblock(retry)
}
