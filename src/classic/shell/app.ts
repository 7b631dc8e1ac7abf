import type { ClassicAppData } from '@/shell/records/classic'
import { pageSession, type PageSession } from '@/shell/session/session'

/** Everything the classic screens share. `userData` and the fields next to it are missing until they are loaded. */
export interface ClassicApp extends PageSession, ClassicAppData {
  /** Whether the page has its phone layout. */
  isMobile: boolean
  /** The first-run set-up has just ended. */
  isFirstLaunch: boolean
  /** The contacts selected in the import popup. */
  googleImportContacts: unknown[]
}

/**
 * The session object of the classic pages. Responses replace its fields, so always read them through it
 * (`App.userData.publishPath`), and never keep a reference to a part of it.
 */
export const App = pageSession as ClassicApp
