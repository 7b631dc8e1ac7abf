import type { NavigationGuard } from 'vue-router'
import { WV } from '@/shell/session/wv'

const CODE_PAGE = '/login/tfa-challenge'

/** Until the code of a two-factor sign-in is accepted there is no user, whom all other pages need. */
export const codeFirst: NavigationGuard = ({ meta }) =>
  Boolean(WV.user_id) || meta.layout === 'none' || { path: CODE_PAGE, replace: true }
