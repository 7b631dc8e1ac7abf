import { attempt } from '../attempt'
import { pageGlobal } from '../pageGlobals'

type Done = (result?: unknown) => void

interface AttributionPlugin {
  registerOnAppOpenAttribution(done: (result: string) => void, failed: Done): void
  initSdk(options: object, done: Done, failed: Done): void
  logEvent(name: string, values: object, done: Done, failed: Done): void
}

const plugin = () => pageGlobal<{ appsFlyer?: AttributionPlugin }>('plugins')?.appsFlyer

function openedLink(result: string): string | undefined {
  const opening = JSON.parse(result) as { type?: string; data?: { link?: unknown } } | null
  if (opening?.type === 'onAppOpenAttribution') return String(opening.data?.link)
  console.error('onAppOpenAttribution error')
  return undefined
}

/** Finds out which link opened the app, and reports sign-ups to the advertising partners. */
export const attribution = {
  get isPresent(): boolean {
    return plugin() !== undefined
  },
  onOpenedByLink(open: (link: string) => void): void {
    attempt(() =>
      plugin()?.registerOnAppOpenAttribution(
        (result) =>
          attempt(() => {
            const link = openedLink(result)
            if (link) open(link)
          }),
        (error) => console.error('The opening link is not known:', error),
      ),
    )
  },
  start({ developerKey, appId }: { developerKey: string; appId: string }): void {
    const options = {
      devKey: developerKey,
      isDebug: false,
      appId,
      onInstallConversionDataListener: true,
      onDeepLinkListener: false,
    }
    const failed = (error: unknown) => console.error('Attribution did not start:', error)
    attempt(() => plugin()?.initSdk(options, () => undefined, failed))
  },
  /** Resolves once the event was sent, also after an error or without the plugin. */
  logEvent(name: string, values: object): Promise<void> {
    return new Promise((resolve) => {
      const failed = (error: unknown) => {
        console.error(`The event ${name} was not sent:`, error)
        resolve()
      }
      const sent = attempt(() => {
        const present = plugin()
        present?.logEvent(name, values, () => resolve(), failed)
        return present !== undefined
      })
      if (!sent) resolve()
    })
  },
}
