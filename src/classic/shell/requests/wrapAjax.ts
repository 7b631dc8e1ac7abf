import { App } from '../app'

/** In the app, all requests go to the server, whatever the host in their URL. On the web site URLs stay unchanged. */
export function wrapAjax(url: string): string {
  if (!App.isApp) return url
  const path = url.replace(/^[a-z][a-z\d+.-]*:\/\/[^/]*/i, '')
  return App.wvHost + path.replace(/^\//, '')
}
