import { inUserData, sendJson } from '../../shell/requests/changes'

const TIME_LIMIT = 120_000

/** Converts the classic page into a website. This cannot be undone. */
export const convertToWebsite = () =>
  sendJson('/users/runSiteConversionJob', undefined, {
    method: 'get',
    timeout: TIME_LIMIT,
    ifLost: inUserData(({ useSite }) => useSite),
  })
