import { useAction } from '../guards/useAction'
import { loadAgain } from '../loads/loadAgain'
import { goTo } from '../pages'
import { pageSession } from '../session/session'
import { signUserOut } from '../session/signOut'
import { mountNotices } from './mountNotices'
import { notices, retryStart, type RoadblockNotice } from './notices'

type RoadblockOptions = Partial<Omit<RoadblockNotice, 'retry'>>

const isBlocked = () => notices.roadblock !== undefined

const { run: retryUntilStarted } = useAction(() =>
  loadAgain(async () => {
    await retryStart(false)
    if (isBlocked()) throw new Error('The page still cannot start')
  }, isBlocked),
)

/**
 * Covers a page that cannot start, and offers three ways out. The page also tries again by itself, as soon as the phone
 * is online.
 */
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
  retryUntilStarted().catch((error: unknown) => console.debug('The road-block stays:', error))
}

/** For a page whose start failed; "Retry" starts it again. */
export function showFailedToLoadUserData(retry: () => unknown): void {
  showRoadblock(retry)
}
