import { vi } from 'vitest'
import { classicAppData } from '@service/records/classic/classic'
import type { CoupleKind } from '@service/records/profile'
import { App } from '@/classic/shell/app'
import { classicApiClient, formClient } from '@/classic/shell/requests/clients'
import { frame } from '@/classic/shell/screen/frame'
import { isAppData } from '@/classic/shell/start/appData'
import { readAs } from '@/shell/guards/shape'
import type { ClassicUserData } from '@/shell/records/classic'
import { useLocalService } from './localService'

interface Options {
  /** Gets each request first, and can respond instead of the mock server. */
  answer?: Parameters<typeof useLocalService>[1]
  /** Changes of the couple's record. */
  userData?: Partial<ClassicUserData>
}

const { setTimeout: nextTurn } = globalThis

/**
 * Waits until the page has handled a change of its URL, including redirects. It counts event loop turns instead of
 * time, so it works on a busy machine and with fake timers.
 */
export async function hashFollowed(): Promise<void> {
  for (let turn = 0; turn < 5; turn++) await new Promise((resolve) => nextTurn(resolve))
}

/** A classic page in the app, after its data and texts have loaded. Console errors are ignored. */
export function openClassicPage(couple: CoupleKind = 'settled', { answer, userData }: Options = {}) {
  vi.spyOn(console, 'error').mockReturnValue()
  const { service, requests, connection } = useLocalService([formClient, classicApiClient], answer)
  service.reset({ couple })
  const appData = readAs(classicAppData(service.couple, ''), isAppData, 'the data of a classic page')
  Object.assign(appData.userData, userData)
  Object.assign(App, appData, { isApp: true, isMobile: false, isFirstLaunch: false })
  Object.assign(frame, { isBetweenScreens: false, stepAfterSignup: '' })
  const sent = (path: string) => requests.filter((request) => request.path.includes(path))
  return { service, requests, connection, sent }
}
