import { attempt } from '../attempt'
import { commandQueue } from '../commandQueue'
import { loadScript } from '../loadScript'
import { pageGlobal, setPageGlobal } from '../pageGlobals'
import { phoneBridge } from '../phone'
import { settings } from '../settings'

type Properties = Record<string, unknown>

interface ProductAnalyticsClient {
  init(key: string): unknown
  identify(id: string): unknown
  track(event: string, properties?: Properties, options?: object, callback?: () => void): unknown
  people?: { set(properties: Properties): unknown }
}

interface Report {
  options?: { transport?: 'xhr' | 'sendBeacon'; send_immediately?: boolean }
  /** Called when the report has arrived. */
  callback?: () => void
}

const client = () => pageGlobal<ProductAnalyticsClient>('mixpanel')

let isStarted = false
/** Reports made while the client is on its way to the page. */
let waiting: (() => void)[] | undefined

function begin(key: string): void {
  attempt(() => {
    client()?.init(key)
    isStarted = true
  })
  if (isStarted) for (const report of waiting ?? []) report()
  waiting = undefined
}

function whenStarted(report: () => void): void {
  if (isStarted) attempt(report)
  else waiting?.push(() => attempt(report))
}

async function load(key: string): Promise<void> {
  waiting = []
  // The script looks for its own stub on the page.
  setPageGlobal('mixpanel', Object.assign([], { _i: [], __SV: 1.2 }))
  await loadScript(settings.scripts.productAnalytics)
  begin(key)
}

/** What the couple does in the app. On a developer's machine, without the service, nothing is reported. */
export const productAnalytics = {
  get isStarted(): boolean {
    return isStarted
  },
  /** Does nothing without a key. A user who is known already is named at once. */
  start(key?: string, userId?: string | number): void {
    if (!key) return
    if (typeof client()?.init === 'function') begin(key)
    else if (settings.environment !== 'local') attempt(() => load(key))
    if (userId) productAnalytics.identify(userId)
  },
  identify(id: string | number): void {
    whenStarted(() => client()?.identify(String(id)))
  },
  setProfile(properties: Properties): void {
    whenStarted(() => client()?.people?.set(properties))
  },
  /** True when a report is on its way; only then is the callback called. */
  track(event: string, properties?: Properties, { options, callback }: Report = {}): boolean {
    if (isStarted) return Boolean(attempt(() => client()?.track(event, properties, options, callback)))
    whenStarted(() => client()?.track(event, properties))
    return false
  },
}

type WebTag = (...command: unknown[]) => void

function hasWebTag(): boolean {
  return typeof pageGlobal<WebTag>('ga') === 'function'
}

/** Brings the web analytics tag to the page; commands wait in its queue until it has loaded. */
export function startWebTag({ uaID, appID }: { uaID: string; appID: string }): void {
  if (!uaID || hasWebTag()) return
  const q: unknown[][] = []
  const tag: WebTag = (...command) => void q.push(command)
  setPageGlobal('ga', Object.assign(tag, { q, l: Date.now() }))
  webTag('create', uaID, 'auto', { appId: appID })
  // The tag reports only from web addresses, unless told that the app's own will do.
  webTag('set', 'checkProtocolTask', null)
  attempt(() => loadScript(settings.scripts.webAnalytics))
}

/** Sends a command to the web analytics tag; false when the page has none or it failed. */
export function webTag(...command: unknown[]): boolean {
  return (
    attempt(() => {
      pageGlobal<WebTag>('ga')?.(...command)
      return hasWebTag()
    }) ?? false
  )
}

const mobilePlugin = () => phoneBridge()?.plugins?.firebase?.analytics

export const mobileAnalytics = {
  logEvent(name: string, properties: Properties): void {
    attempt(() => mobilePlugin()?.logEvent(name, properties))
  },
  setUserId(id: string | number): void {
    attempt(() => mobilePlugin()?.setUserId(String(id)))
  },
}

export const marketingTracker = commandQueue<unknown[]>('_hsq')
export const tagManagerQueue = commandQueue<{ event: string } & Properties>('dataLayer')
