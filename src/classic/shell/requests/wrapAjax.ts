import { App } from '../app'

/** In the app every request goes to the service, whatever host its address names; on the web it stays. */
export function wrapAjax(url: string): string {
  if (!App.isApp) return url
  const path = url.replace(/^[a-z][a-z\d+.-]*:\/\/[^/]*/i, '')
  return App.wvHost + path.replace(/^\//, '')
}
