import { SignupDataStore } from '../../signupData'
import { startData } from '../../startData'

/** Most couples marry near home, so the visitor's town is the default location. */
export function proposeLocation(): void {
  const { city, state, iso_code } = startData().geoip ?? {}
  if (SignupDataStore.get('location') || !city || !state) return
  SignupDataStore.set('location', `${city}, ${state}`)
  SignupDataStore.set('location_city', city)
  SignupDataStore.set('location_state', state)
  SignupDataStore.set('location_country', iso_code ?? '')
}
