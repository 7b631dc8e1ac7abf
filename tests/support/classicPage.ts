import { vi } from 'vitest'
import { classicAppData } from '@service/records/classic/classic'
import type { CoupleKind } from '@service/records/profile'
import { App } from '@/classic/shell/app'
import { classicApiClient, formClient } from '@/classic/shell/requests/clients'
import { frame } from '@/classic/shell/screen/frame'
import type { ClassicUserData } from '@/shell/records/classic'
import { useLocalService } from './localService'

interface Options {
  /** Looks at each request first and can reply in the service's place. */
  answer?: Parameters<typeof useLocalService>[1]
  /** What differs in the couple's record. */
  userData?: Partial<ClassicUserData>
}

const { setTimeout: nextTurn } = globalThis

/**
 * Waits until the page has followed its address, also where a refused move leads back or a screen leads on. It counts
 * turns, not time, so a busy machine changes nothing; it works with fake timers, too.
 */
export async function hashFollowed(): Promise<void> {
  for (let turn = 0; turn < 5; turn++) await new Promise((resolve) => nextTurn(resolve))
}

/** A classic page in the app, as it stands once the couple's data and the texts have come; the console is quiet. */
export function openClassicPage(couple: CoupleKind = 'settled', { answer, userData }: Options = {}) {
  vi.spyOn(console, 'error').mockReturnValue()
  const { service, requests, connection } = useLocalService([formClient, classicApiClient], answer)
  service.reset({ couple })
  const appData = classicAppData(service.couple, '')
  Object.assign(appData.userData, userData)
  Object.assign(App, appData, { isApp: true, isMobile: false, isFirstLaunch: false })
  Object.assign(frame, { isBetweenScreens: false, stepAfterSignup: '' })
  const sent = (path: string) => requests.filter((request) => request.path.includes(path))
  return { service, requests, connection, sent }
}
