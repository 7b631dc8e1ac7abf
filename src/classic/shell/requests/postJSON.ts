import { classicApiClient } from './clients'

const UNAUTHORISED = 401

/** Posts a record as JSON. A session that the service has forgotten is woken once, then the post is repeated. */
export async function postJSON(address: string, data: object): Promise<unknown> {
  const first = await classicApiClient.post<unknown>(address, data, {
    // As a failure it would leave the page before the session has had its chance.
    validateStatus: (status) => status < 300 || status === UNAUTHORISED,
  })
  if (first.status !== UNAUTHORISED) return first.data
  await classicApiClient.get('/ping')
  return (await classicApiClient.post<unknown>(address, data)).data
}
