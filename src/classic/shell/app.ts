import type { ClassicAppData } from '@/shell/records/classic'
import { pageSession, type PageSession } from '@/shell/session/session'

/** Everything the classic screens share. Missing until the service has answered: `userData` and its neighbours. */
export interface ClassicApp extends PageSession, ClassicAppData {
  /** The page has its phone layout. */
  isMobile: boolean
  /** The first-run set-up has just ended. */
  isFirstLaunch: boolean
  /** Contacts that the couple picked in the import window. */
  googleImportContacts: unknown[]
}

/**
 * The classic pages' one session object. It is patched in place and its fields are replaced by every answer of
 * the service, so read through it (`App.userData.publishPath`) and never keep a part of it.
 */
export const App = pageSession as ClassicApp
