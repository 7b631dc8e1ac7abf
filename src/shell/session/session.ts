import { reactive } from 'vue'
import '@/platform/safeAreas'
import '@/platform/storage'
import { attempt } from '@/platform/attempt'
import { pageGlobal } from '@/platform/pageGlobals'
import { settings, type Environment } from '@/platform/settings'
import { getWVHost } from './hosts'

/** The session data that every page has from the start. */
export interface PageSession {
  /** True in the phone app, false on the web site. */
  isApp: boolean
  isDebug: boolean
  environment: Environment
  isStaging: boolean
  version: string
  lang: string
  /** The server's base URL, with a trailing "/". */
  wvHost: string
  wvHostLegacy: string
  /** The device's address for push notifications. */
  gcmToken?: string
}

const DEFAULT_LANGUAGE = 'en_US'

function serviceAddress(lang: string, generation: 'main' | 'legacy'): string {
  const address = getWVHost(settings.environment, lang, generation)
  if (settings.serviceAddress === '') return address
  const own = settings.serviceAddress === 'same-origin' ? location.origin : settings.serviceAddress
  return own.replace(/\/?$/, '/')
}

/** The page's own language, or else the stored one. The page also works with an unknown language. */
function readLanguage(ofPage?: string): string {
  let lang = ofPage || attempt(() => localStorage.getItem('lang')) || DEFAULT_LANGUAGE
  try {
    getWVHost(settings.environment, lang)
  } catch (error) {
    console.error(error)
    lang = DEFAULT_LANGUAGE
  }
  attempt(() => localStorage.setItem('lang', lang))
  return lang
}

/** The start page and the classic pages use an older URL for a developer's server. */
const isNewerPage = () => /\/(registry-app|signup-wizard)\b/.test(location.pathname)

export function createPageSession(): PageSession {
  // On the web site, the page contains the session data.
  const ofPage = { ...pageGlobal<Partial<PageSession>>('WV'), ...pageGlobal<Partial<PageSession>>('App') }
  const lang = readLanguage(ofPage.lang)
  return {
    isApp: !pageGlobal('WV') && !pageGlobal('App'),
    isDebug: false,
    environment: settings.environment,
    isStaging: ['staging', 'local'].includes(settings.environment),
    version: settings.version,
    wvHost: serviceAddress(lang, isNewerPage() ? 'main' : 'legacy'),
    wvHostLegacy: serviceAddress(lang, 'legacy'),
    ...ofPage,
    lang,
  }
}

/** The session object of the page: `WV` on the newer pages, `App` on the classic ones. */
export const pageSession: PageSession = reactive(createPageSession())
