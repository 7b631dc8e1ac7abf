import { statusOf } from '@/shell/failures'
import { classicApiClient } from './clients'

const UNAUTHORISED = 401

/** Posts a record as JSON. A session that the service has forgotten is woken once, then the post is repeated. */
export async function postJSON(address: string, data: object): Promise<unknown> {
  const post = async () => (await classicApiClient.post<unknown>(address, data)).data
  try {
    return await post()
  } catch (error) {
    if (statusOf(error) !== UNAUTHORISED) throw error
    await classicApiClient.get('/ping')
    return post()
  }
}
