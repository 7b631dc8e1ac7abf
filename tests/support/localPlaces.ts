import { vi } from 'vitest'
import { gazetteer } from '@service/places/gazetteer'
import { createService } from '@service/service'
import { settings } from '@/platform/settings'

/** Sends place searches to the mock server. Loads its towns first, so that no test has to wait for them. */
export function useLocalPlaces(): void {
  const service = createService()
  gazetteer()
  Object.assign(settings, { placesAddress: '/local-service/places' })
  vi.stubGlobal('fetch', (address: string) => service.fetch(new Request(new URL(address, location.href))))
}
