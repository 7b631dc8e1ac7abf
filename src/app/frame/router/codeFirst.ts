import type { NavigationGuard } from 'vue-router'
import { WV } from '@/shell/session/wv'

const CODE_PAGE = '/login/tfa-challenge'

/** Before the log-in code was accepted, the user cannot be loaded, and all other pages need it. */
export const codeFirst: NavigationGuard = ({ meta }) =>
  Boolean(WV.user_id) || meta.layout === 'none' || { path: CODE_PAGE, replace: true }
