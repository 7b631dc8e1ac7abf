import { attempt } from './attempt'
import { pageGlobal, setPageGlobal } from './pageGlobals'
import { phoneBridge } from './phone'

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

let startedWith: ProductAnalyticsClient | undefined

/** What the couple does in the app. Before `start`, or on a page without the service, nothing is reported. */
export const productAnalytics = {
  get isStarted(): boolean {
    return startedWith !== undefined
  },
  start(key: string): void {
    const client = pageGlobal<ProductAnalyticsClient>('mixpanel')
    if (!client || !key) return
    attempt(() => {
      client.init(key)
      startedWith = client
    })
  },
  identify(id: string | number): void {
    attempt(() => startedWith?.identify(String(id)))
  },
  setProfile(properties: Properties): void {
    attempt(() => startedWith?.people?.set(properties))
  },
  /** True when a report is on its way; only then is the callback called. */
  track(event: string, properties?: Properties, { options, callback }: Report = {}): boolean {
    return Boolean(attempt(() => startedWith?.track(event, properties, options, callback)))
  },
}

type WebTag = (...command: unknown[]) => void

export function hasWebTag(): boolean {
  return typeof pageGlobal<WebTag>('ga') === 'function'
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

/** A list that an outside script reads: it may come before or after our first entry. */
function commandQueue<Entry>(name: string) {
  return {
    get exists(): boolean {
      return pageGlobal(name) !== undefined
    },
    push(entry: Entry): void {
      attempt(() => {
        if (pageGlobal(name) === undefined) setPageGlobal(name, [])
        pageGlobal<{ push(entry: Entry): void }>(name)?.push(entry)
      })
    },
  }
}

export const marketingTracker = commandQueue<unknown[]>('_hsq')
export const tagManagerQueue = commandQueue<{ event: string } & Properties>('dataLayer')
