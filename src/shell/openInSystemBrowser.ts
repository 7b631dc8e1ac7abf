import { openSystemBrowser } from '@/platform/browser'
import { pageSession } from './session/session'

/** For anchors that lead outside: the app opens them in the phone's own browser. */
export function openInSystemBrowser(press: Event): void {
  if (!pageSession.isApp) return
  press.preventDefault()
  openSystemBrowser((press.currentTarget as HTMLAnchorElement).href)
}
