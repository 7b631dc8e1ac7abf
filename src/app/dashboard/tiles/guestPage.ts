import { WV } from '@/shell/session/wv'
import { resourceClient } from '../../requests/resources'

/** Where the couple's public pages are opened: the app knows their address, the web site has them itself. */
export const guestPage = (path: string) => (WV.isApp ? (WV.main_url ?? '') : location.origin) + path

/** Tells the service that the couple has taken the address of its page along; false when that failed. */
export async function reportCopiedAddress(): Promise<boolean> {
  try {
    await resourceClient.send('/userlog', 'post', { activity: 'share_dashboard_copy_url' })
    return true
  } catch (error) {
    console.debug('The copied address is not counted:', error)
    return false
  }
}
