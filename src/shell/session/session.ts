import { reactive } from 'vue'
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
  return settings.serviceAddress === 'same-origin' ? `${location.origin}/` : settings.serviceAddress
}

/** The page also works with an unknown language. */
function readLanguage(): string {
  const stored = attempt(() => localStorage.getItem('lang')) ?? DEFAULT_LANGUAGE
  let lang = stored
  try {
    getWVHost(settings.environment, stored)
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
  const lang = readLanguage()
  return {
    isApp: true,
    isDebug: false,
    environment: settings.environment,
    isStaging: ['staging', 'local'].includes(settings.environment),
    version: settings.version,
    lang,
    wvHost: serviceAddress(lang, isNewerPage() ? 'main' : 'legacy'),
    wvHostLegacy: serviceAddress(lang, 'legacy'),
    // On the web site, the page contains the session data.
    ...pageGlobal<Partial<PageSession>>('WV'),
    ...pageGlobal<Partial<PageSession>>('App'),
  }
}

/** The session object of the page: `WV` on the newer pages, `App` on the classic ones. */
export const pageSession: PageSession = reactive(createPageSession())
