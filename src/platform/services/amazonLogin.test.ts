import { expect, it, vi } from 'vitest'
import { signInWithAmazon } from './amazonLogin'

type Answer = (given: unknown, done: (result: object) => void) => void

const login: Record<string, Answer> = {
  authorize: (_options, done) => done({ code: 'a code' }),
  retrieveToken: (code, done) => done(code === 'a code' ? { access_token: 'a token' } : { error: 'invalid' }),
  retrieveProfile: (token, done) => done(token === 'a token' ? { profile: { CustomerId: 'ana' } } : {}),
}
const refuse: Answer = (_given, done) => done({ error: 'access_denied' })

it.each([
  ['the account, also without an e-mail address', {}, { customerId: 'ana', email: '' }],
  ['no account after the window was closed', { authorize: refuse }, undefined],
  ['no account if the code has expired', { retrieveToken: refuse }, undefined],
  ['no account without its profile', { retrieveProfile: refuse }, undefined],
])('returns %s', async (_what, answers, account) => {
  vi.stubGlobal('amazon', { Login: { ...login, ...answers } })
  expect(await signInWithAmazon()).toEqual(account)
})
