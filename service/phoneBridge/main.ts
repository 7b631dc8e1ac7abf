/**
 * Plays the phone's part in a browser: what a phone shell puts on the page before the app's own scripts.
 * Dialogs, the system browser, network changes and the clipboard work; for the rest see `plugins.ts`.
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

// Those who ask for the ready event only after it has happened are told at once.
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
