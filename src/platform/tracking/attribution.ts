import { attempt } from '../attempt'
import { pageGlobal } from '../pageGlobals'

type Done = (answer?: unknown) => void

interface AttributionPlugin {
  registerOnAppOpenAttribution(done: (answer: string) => void, failed: Done): void
  initSdk(options: object, done: Done, failed: Done): void
  logEvent(name: string, values: object, done: Done, failed: Done): void
}

const plugin = () => pageGlobal<{ appsFlyer?: AttributionPlugin }>('plugins')?.appsFlyer

function openedLink(answer: string): string | undefined {
  const opening = JSON.parse(answer) as { type?: string; data?: { link?: unknown } } | null
  if (opening?.type === 'onAppOpenAttribution') return String(opening.data?.link)
  console.error('onAppOpenAttribution error')
  return undefined
}

/** Tells which link brought the couple into the app, and the advertising partners that they signed up. */
export const attribution = {
  get isPresent(): boolean {
    return plugin() !== undefined
  },
  onOpenedByLink(open: (link: string) => void): void {
    attempt(() =>
      plugin()?.registerOnAppOpenAttribution(
        (answer) =>
          attempt(() => {
            const link = openedLink(answer)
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
  /** Resolves once the event was taken, refused, or there is nobody to take it. */
  logEvent(name: string, values: object): Promise<void> {
    return new Promise((resolve) => {
      const failed = (error: unknown) => {
        console.error(`The event ${name} was not taken:`, error)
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
