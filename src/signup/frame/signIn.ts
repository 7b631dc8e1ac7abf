import { pageAddress } from '@/shell/pages'
import { WV } from '@/shell/session/wv'

/** The URL of the log-in page. */
export const signInAddress = () => (WV.isApp ? pageAddress('index', { query: { signin: 'true' } }) : '/login')
