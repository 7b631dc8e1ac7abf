import { isAndroid, isIOS } from '@/platform/device'
import { openOutside } from '@/platform/browser'
import { askConfirm, hasNativeDialogs } from '@/platform/dialogs'
import { settings } from '@/platform/settings'
import { isRecord } from './guards/shape'
import { pageSession } from './session/session'

const UPGRADE = 1

/** Compares as many parts as the app's version has. Parts that are not numbers are ignored. */
export function isAppSupported(oldestSupported: readonly unknown[], version: string): boolean {
  for (const [position, part] of version.split('.').entries()) {
    const oldest = Number.parseInt(String(oldestSupported[position] || 0), 10)
    const current = Number.parseInt(part, 10)
    if (oldest < current) return true
    if (oldest > current) return false
  }
  return true
}

function goToAppStore(): void {
  if (isAndroid()) openOutside(`market://details?id=${settings.androidPackage}`)
  else if (isIOS()) openOutside(`itms-apps://itunes.apple.com/app/id${settings.appStoreId}`)
}

async function showUpdateDialog(): Promise<void> {
  if (!hasNativeDialogs()) return
  const button = await askConfirm('Upgrade to the newest version of the Wishvale app.', {
    title: 'Update available!',
    buttons: ['Upgrade', 'Close'],
  })
  if (button === UPGRADE) goToAppStore()
}

/** Uses `fetch`, because the start page does not need the HTTP library until something is pressed. */
async function oldestSupportedVersion(headers?: HeadersInit): Promise<unknown[]> {
  const response = await fetch(`${pageSession.wvHost}registry-app/supported-version`, { headers })
  const reply: unknown = response.ok ? await response.json() : undefined
  const data = isRecord(reply) ? reply.data : undefined
  return isRecord(data) && Array.isArray(data.version) ? data.version : []
}

/** Offers an update if the server no longer supports this build. Without a response, the app continues. */
export async function checkSupportedVersion(headers?: HeadersInit): Promise<void> {
  try {
    const oldest = await oldestSupportedVersion(headers)
    if (oldest.length && !isAppSupported(oldest, pageSession.version)) await showUpdateDialog()
  } catch (error) {
    console.debug('The supported version is not known:', error)
  }
}
