import { classicApiClient } from './clients'

const UNAUTHORISED = 401

/** Posts an object as JSON. After a 401 it requests "/ping", which can renew the session, and tries once more. */
export async function postJSON(path: string, data: object): Promise<unknown> {
  const first = await classicApiClient.post<unknown>(path, data, {
    // As an error, the first 401 would end the session at once.
    validateStatus: (status) => status < 300 || status === UNAUTHORISED,
  })
  if (first.status !== UNAUTHORISED) return first.data
  await classicApiClient.get('/ping')
  return (await classicApiClient.post<unknown>(path, data)).data
}
