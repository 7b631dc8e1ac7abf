import { pageAddress } from '@/shell/pages'
import { WV } from '@/shell/session/wv'

/** Where a couple that already has an account logs in. */
export const signInAddress = () => (WV.isApp ? pageAddress('index', { query: { signin: 'true' } }) : '/login')
