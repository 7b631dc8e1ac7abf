import { pageGlobal } from './pageGlobals'

export interface InAppWindow {
  close(): void
  addEventListener(event: string, listener: (event: { url?: string; code?: number }) => void): void
  removeEventListener(event: string, listener: (event: { url?: string; code?: number }) => void): void
  executeScript(script: { code: string }, done?: (results: unknown[]) => void): void
}

interface PermissionStatus {
  hasPermission: boolean
}

/** The phone shell's global object, with the app's plugins. Every plugin can be missing. */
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
        done: (status: PermissionStatus) => void,
        failed: (error: unknown) => void,
      ): void
      requestPermission(
        name: string,
        done: (status: PermissionStatus) => void,
        failed: (error: unknown) => void,
      ): void
    }
  }
}

export function phoneBridge(): PhoneBridge | undefined {
  return pageGlobal<PhoneBridge>('cordova')
}
