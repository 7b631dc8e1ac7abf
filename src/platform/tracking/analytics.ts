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
  /** Called when the event was received. */
  callback?: () => void
}

const client = () => pageGlobal<ProductAnalyticsClient>('mixpanel')

let isStarted = false
/** Events from the time while the client is loading. */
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
  // The script expects this stub on the page.
  setPageGlobal('mixpanel', Object.assign([], { _i: [], __SV: 1.2 }))
  await loadScript(settings.scripts.productAnalytics)
  begin(key)
}

/** Events about the use of the app. In development, nothing is sent. */
export const productAnalytics = {
  get isStarted(): boolean {
    return isStarted
  },
  /** Does nothing without a key. Identifies the user at once if there is an id. */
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
  /** Returns whether the event was sent; the callback is called only then. */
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

/** Loads the web analytics tag. Commands are queued until then. */
export function startWebTag({ uaID, appID }: { uaID: string; appID: string }): void {
  if (!uaID || hasWebTag()) return
  const q: unknown[][] = []
  const tag: WebTag = (...command) => void q.push(command)
  setPageGlobal('ga', Object.assign(tag, { q, l: Date.now() }))
  webTag('create', uaID, 'auto', { appId: appID })
  // By default the tag sends nothing from pages without an http(s) URL, as in the app.
  webTag('set', 'checkProtocolTask', null)
  attempt(() => loadScript(settings.scripts.webAnalytics))
}

/** Sends a command to the web analytics tag. False if there is none, or after an error. */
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
