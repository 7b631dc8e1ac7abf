/*
 * Reads and changes the setting that hides the partner's link, where '1' means hidden and '0'
 * shown.
 */
import { isSet } from '@/shell/guards/shape'
import { App } from '../../shell/app'
import { inUserData, sendJson } from '../../shell/requests/changes'

const HIDDEN = 'RIDUVER_LINK_HIDDEN'

export const isReferralShown = () => !isSet(App.userData.registry_settings[HIDDEN])

/** Shows or hides the flight partner's link for guests. */
export async function showReferral(isShown: boolean): Promise<void> {
  const setting = { [HIDDEN]: isShown ? '0' : '1' }
  await sendJson(
    'users/registry/settings',
    { settings: setting },
    { ifLost: inUserData(() => isReferralShown() === isShown) },
  )
  // Runs only if sending did not throw, so a failure leaves the old setting; the spread keeps the
  // other settings.
  App.userData.registry_settings = { ...App.userData.registry_settings, ...setting }
}
