import { RefusedError } from '@/shell/failures'
import { isLookup, isRecord, isSet, isText, shape } from '@/shell/guards/shape'
import type { ClassicUserData } from '@/shell/records/classic'
import { App } from '../../shell/app'
import { inUserData, onceInUserData, sendForm, sendJson } from '../../shell/requests/changes'
import { classicApiClient, formClient } from '../../shell/requests/clients'
import { reloadUserData } from '../../shell/start/appData'

const hasVerdict = shape<{ data: { passed?: unknown } }>({ data: isRecord })

/** Suggests an available URL from the couple's names. */
export async function suggestAddress(present: string): Promise<string> {
  const { personal_r1_fname, personal_r1_lname, personal_r2_fname, personal_r2_lname } = App.userData
  const params = {
    n1: `${personal_r1_fname} ${personal_r1_lname}`.trim(),
    n2: `${personal_r2_fname} ${personal_r2_lname}`.trim(),
    d: App.userData.wedding_date,
    h: present,
  }
  const { data } = await formClient.get<unknown>('/SendInfo/gethashtag', { params, responseType: 'text' })
  return isText(data) ? data.trim() : ''
}

/** Whether the URL is available; `undefined` if the response does not say. */
export async function isAvailable(path: string): Promise<boolean | undefined> {
  const { data } = await classicApiClient.post<unknown>('/users/settings/publish/available', { path })
  return hasVerdict(data) ? isSet(data.data.passed) : undefined
}

/** The couple's record may contain a new URL only after this request. */
const PUBLISHED = '/users/published'

export async function publishAddress(path: string): Promise<void> {
  const isThere = ({ publishPath }: ClassicUserData) => publishPath === path
  await sendJson(
    '/users/settings/publish/publish',
    { path },
    {
      read(reply) {
        // PHP sends an empty record as [].
        if (!isRecord(reply) || !isLookup(reply.data)) throw new RefusedError(undefined)
      },
      ifLost: {
        ...inUserData(isThere),
        reload: () => classicApiClient.get(PUBLISHED).catch(console.error).then(reloadUserData),
      },
    },
  )
  await sendJson(PUBLISHED, undefined, { method: 'get', timeout: 10_000, ifLost: onceInUserData(isThere) })
  App.userData.publishPath = path
}

export async function hideFromSearchEngines(isHidden: boolean): Promise<void> {
  await sendForm(
    '/users/registry/hide',
    { hide: String(isHidden) },
    {
      read(reply) {
        if (reply !== 'success') throw new RefusedError(reply)
      },
      ifLost: inUserData(({ regPrivacy }) => Boolean(regPrivacy) === isHidden),
    },
  )
  App.userData.regPrivacy = isHidden
}

/** Marks "Share" in the dashboard's checklist as done. */
export async function reportShare(activity: 'share_copy_url' | 'share_copy_html'): Promise<void> {
  try {
    await classicApiClient.post('/users/resources/userlog', { activity })
  } catch (error) {
    console.debug('The activity was not logged:', error)
  }
}
