import { SignupDataStore } from '../signupData'
import { startData } from '../startData'

/** The default country of the phone field: the chosen country, or else where the visitor seems to be. */
export function phoneCountry(): string {
  const code = (SignupDataStore.get('country') || startData().geoip?.iso_code || '').toLowerCase()
  return code === 'uk' ? 'gb' : code
}
