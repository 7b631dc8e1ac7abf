/**
 * Simulates the phone shell in a browser. Dialogs, the system browser, network changes and the clipboard work; for
 * the other plugins see `plugins.ts`.
 */
import { notification } from './dialogs'
import { InAppBrowser } from './inAppBrowser'
import { device } from './platform'
import { cordovaPlugins, Instagram, plugins } from './plugins'

Object.assign(window, {
  cordova: { platformId: 'browser', InAppBrowser, plugins: cordovaPlugins },
  device,
  plugins,
  Instagram,
  StatusBar: { show() {}, hide() {}, overlaysWebView() {}, styleDefault() {} },
})
Object.assign(navigator, { notification, splashscreen: { show() {}, hide() {} } })

for (const change of ['online', 'offline']) {
  addEventListener(change, () => document.dispatchEvent(new Event(change)))
}

// Listeners that are added after the ready event are called at once.
let isReady = false
const listen = document.addEventListener.bind(document)
document.addEventListener = (type: string, listener: EventListener, options?: AddEventListenerOptions) => {
  if (type === 'deviceready' && isReady) queueMicrotask(() => listener(new Event(type)))
  else listen(type, listener, options)
}
listen('DOMContentLoaded', () => {
  isReady = true
  document.dispatchEvent(new Event('deviceready'))
})
