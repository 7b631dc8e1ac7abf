import { WV } from '@/shell/session/wv'

/** Where the couple's public pages are opened: the app knows their address, the web site has them itself. */
export const guestPage = (path: string) => (WV.isApp ? (WV.main_url ?? '') : location.origin) + path
