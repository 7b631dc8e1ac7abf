import { SignupDataStore } from '../signupData'
import { startData } from '../startData'

/** The country whose numbers are expected: the one that the couple has chosen, or else where it seems to be. */
export function phoneCountry(): string {
  const code = (SignupDataStore.get('country') || startData().geoip?.iso_code || '').toLowerCase()
  return code === 'uk' ? 'gb' : code
}
