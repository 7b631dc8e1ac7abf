import { pageGlobal } from './pageGlobals'

export interface InAppWindow {
  close(): void
  addEventListener(event: string, listener: (event: { url?: string; code?: number }) => void): void
  removeEventListener(event: string, listener: (event: { url?: string; code?: number }) => void): void
  executeScript(script: { code: string }, done?: (results: unknown[]) => void): void
}

interface PermissionAnswer {
  hasPermission: boolean
}

/** The phone's bridge with the plugins that this app is built with. Every plugin can be missing. */
export interface PhoneBridge {
  InAppBrowser?: { open(url: string, target?: string, options?: string): InAppWindow | null }
  plugins?: {
    clipboard?: { copy(text: string, done: () => void, failed: (error: unknown) => void): void }
    firebase?: {
      analytics?: { logEvent(name: string, parameters: object): unknown; setUserId(id: string): unknown }
    }
    permissions?: {
      CAMERA: string
      checkPermission(
        name: string,
        done: (answer: PermissionAnswer) => void,
        failed: (error: unknown) => void,
      ): void
      requestPermission(
        name: string,
        done: (answer: PermissionAnswer) => void,
        failed: (error: unknown) => void,
      ): void
    }
  }
}

export function phoneBridge(): PhoneBridge | undefined {
  return pageGlobal<PhoneBridge>('cordova')
}
