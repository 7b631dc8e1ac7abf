import { App } from '../../shell/app'
import { inUserData, sendJson } from '../../shell/requests/changes'
import { reloadUserData } from '../../shell/start/appData'

const TIME_LIMIT = 120_000

/** Converts the classic page into a website. This cannot be undone. */
export async function convertToWebsite(): Promise<void> {
  await reloadUserData()
  // The partner may have converted it on another phone, and changed the website since.
  if (App.userData.useSite) return
  await sendJson('/users/runSiteConversionJob', undefined, {
    method: 'get',
    timeout: TIME_LIMIT,
    ifLost: inUserData(({ useSite }) => useSite),
  })
}
