import { attempt } from './attempt'
import { pageGlobal } from './pageGlobals'
import { phoneBridge } from './phone'

interface StatusBarPlugin {
  show(): void
  hide(): void
  overlaysWebView(overlays: boolean): void
  styleDefault(): void
}

interface LockableOrientation {
  lock?(orientation: string): unknown
  unlock?(): void
}

function loaded(): Promise<void> {
  if (document.readyState === 'complete') return Promise.resolve()
  return new Promise((resolve) => window.addEventListener('load', () => resolve(), { once: true }))
}

let ready: Promise<void> | undefined

/** Resolves when the phone's plugins are ready, or outside a phone shell when the page has loaded. */
export function whenReady(): Promise<void> {
  ready ??= phoneBridge()
    ? new Promise((resolve) => document.addEventListener('deviceready', () => resolve(), { once: true }))
    : loaded()
  return ready
}

/** "ios", "android", "browser" for the app in a browser, or "" when unknown, as on the web site. */
export function platformName(): string {
  return pageGlobal<{ platform?: string }>('device')?.platform?.toLowerCase() ?? ''
}

export const isAndroid = () => platformName() === 'android'
export const isIOS = () => platformName() === 'ios'

type PhoneNavigator = Navigator & { splashscreen?: { hide(): void }; app?: { clearHistory?(): void } }

export function hideSplashScreen(): void {
  attempt(() => (navigator as PhoneNavigator).splashscreen?.hide())
}

/** Android's Back button then leaves the app from this page. */
export function forgetEarlierPages(): void {
  attempt(() => (navigator as PhoneNavigator).app?.clearHistory?.())
}

const orientation = () => screen.orientation as LockableOrientation | undefined

export function lockPortrait(): void {
  attempt(() => orientation()?.lock?.('portrait-primary'))
}

export function unlockOrientation(): void {
  attempt(() => orientation()?.unlock?.())
}

const statusBarPlugin = () => pageGlobal<StatusBarPlugin>('StatusBar')

export const statusBar = {
  /** Shows the status bar above the page, or over the page's upper edge, with dark text: our pages are light. */
  show(overlay = false): void {
    attempt(() => statusBarPlugin()?.overlaysWebView(overlay))
    attempt(() => statusBarPlugin()?.show())
    statusBar.defaultStyle()
  },
  hide(): void {
    attempt(() => statusBarPlugin()?.hide())
  },
  defaultStyle(): void {
    attempt(() => statusBarPlugin()?.styleDefault())
  },
}
