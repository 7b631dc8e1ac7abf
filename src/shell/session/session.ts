import { reactive } from 'vue'
import { attempt } from '@/platform/attempt'
import { pageGlobal } from '@/platform/pageGlobals'
import { settings, type Environment } from '@/platform/settings'
import { getWVHost } from './hosts'

/** What every page knows from its first moment. */
export interface PageSession {
  /** True in the phone app, false on the web site. */
  isApp: boolean
  isDebug: boolean
  environment: Environment
  isStaging: boolean
  version: string
  lang: string
  /** The service's base address, with a trailing "/". */
  wvHost: string
  wvHostLegacy: string
}

const DEFAULT_LANGUAGE = 'en_US'

function serviceAddress(lang: string, generation: 'main' | 'legacy'): string {
  const address = getWVHost(settings.environment, lang, generation)
  if (settings.serviceAddress === '') return address
  return settings.serviceAddress === 'same-origin' ? `${location.origin}/` : settings.serviceAddress
}

/** Neither an unknown language nor a browser that refuses to store anything stops the page. */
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

/** The start page and the classic pages still know a developer's service by its older address. */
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
    // The web site serves its pages with the session already filled in.
    ...pageGlobal<Partial<PageSession>>('WV'),
    ...pageGlobal<Partial<PageSession>>('App'),
  }
}

/** The one session object of the page. The newer pages know it as `WV`, the classic ones as `App`. */
export const pageSession: PageSession = reactive(createPageSession())
