import { bearerHeader, csrfHeader } from './requestHeaders'
import { pageSession } from './session'

/** On the web site the cookie carries the session. A stored token would take precedence, and may have ended before. */
export const sessionHeader = () => (pageSession.isApp ? bearerHeader() : csrfHeader())
