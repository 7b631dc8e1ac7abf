import { expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { untilQuiet } from '@tests/support/localService'
import { statusOf } from '@/shell/failures'
import * as ending from '@/shell/session/signOut'
import { postJSON } from './postJSON'

it.each([
  ['saved at once', [200], 'saved'],
  ['refused', [422], 422],
  ['saved after a ping', [401, 200, 200], 'saved'],
  ['refused again after a ping, which ends the session', [401, 200, 401], 'left'],
  ['no server to ping', [401, 503], 503],
])('%s: %j', async (_case, statuses, outcome) => {
  const forgetSession = vi.spyOn(ending, 'forgetSession').mockReturnValue()
  const left = [...statuses]
  const respond = () => {
    const status = left.shift() ?? 500
    return Response.json(status === 200 ? 'saved' : { message: 'No' }, { status })
  }
  const { requests } = openClassicPage('settled', { answer: respond })
  const sent = postJSON('/users/redemptions/lookup/wvcode', { purchased_id: 5 }).catch(statusOf)
  expect(await Promise.race([sent, untilQuiet().then(() => 'left')])).toBe(outcome)
  expect(requests.map(({ path }) => path)).toEqual(
    ['/users/redemptions/lookup/wvcode', '/ping', '/users/redemptions/lookup/wvcode'].slice(
      0,
      statuses.length,
    ),
  )
  expect(forgetSession).toHaveBeenCalledTimes(outcome === 'left' ? 1 : 0)
})
