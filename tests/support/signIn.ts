/*
 * Connects the API client to the local service, resets that service to the wanted kind of couple
 * and hands its controls to the test.
 */
import { vi } from 'vitest'
import type { CoupleKind } from '@service/records/profile'
import { apiClient } from '@/app/requests/apiClient'
import { WV } from '@/shell/session/wv'
import { useLocalService } from './localService'

/** Signs in a couple. Console errors are ignored. */
export function signIn(answer?: Parameters<typeof useLocalService>[1], couple?: CoupleKind) {
  vi.spyOn(console, 'log').mockReturnValue()
  vi.spyOn(console, 'error').mockReturnValue()
  const { service, requests, connection } = useLocalService(apiClient, answer)
  service.reset({ couple })
  // Read after the reset, so that the session carries the id of the couple just set up.
  WV.user_id = service.couple.account.id
  return { service, requests, connection }
}
