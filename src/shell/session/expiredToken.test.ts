import { expect, it } from 'vitest'
import { useLocalService } from '@tests/support/localService'
import { RefusedError } from '../failures'
import { pageClient } from '../http'
import { withFreshToken } from './expiredToken'
import { csrfToken } from './requestHeaders'

it('renews an expired CSRF token once for all requests, because each renewal ends the session before', async () => {
  let session = 1
  useLocalService(pageClient, () => new Response(`<meta name="csrf-token" content="${++session}">`))
  document.head.innerHTML = '<meta name="csrf-token" content="0">'
  async function check(responded?: Promise<unknown>) {
    const token = csrfToken()
    await responded
    if (token !== String(session)) throw new RefusedError(undefined, 419)
    return 'free'
  }
  const checks = [withFreshToken(() => check()), withFreshToken(() => check())]
  const late = withFreshToken(() => check(checks[0]))
  expect(await Promise.all([...checks, late])).toEqual(['free', 'free', 'free'])
})
