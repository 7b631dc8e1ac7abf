import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { untilQuiet, useLocalService } from '@tests/support/localService'
import { whileRunning } from '../changes/running'
import { failureWords } from '../failures'
import { markUnsaved } from '../forms/unsavedWork'
import { createHttpClient } from '../http'
import * as pages from '../pages'
import { leaveWhenSessionEnds, whileEndIsExpected } from './endedSession'
import { adoptStoredSession } from './pageCouple'
import { pageSession } from './session'
import { takeSessionEnd } from './sessionEnd'
import { beginSession } from './signOut'

const client = createHttpClient()
leaveWhenSessionEnds(client)

const reload = vi.fn()
const openPage = vi.fn()

/** Whether a request succeeds, with which message it fails, or that the page is left before it settles. */
const outcomeOf = (request: Promise<unknown>) =>
  Promise.race([
    request.then(
      () => 'saved',
      (error: unknown) => failureWords(error),
    ),
    untilQuiet().then(() => 'left'),
  ])

function openForAna(answer: () => Response) {
  const { requests } = useLocalService(client, answer)
  Object.assign(localStorage, { token: 'first', login: 'ana@example.com' })
  adoptStoredSession()
  return requests
}

/** Opens a page for Ana, on which she changes something after `meanwhile` has happened on a second tab. */
async function saveAfter(meanwhile: () => void, status = 200) {
  const requests = openForAna(() => {
    if (status === 401) meanwhile()
    return Response.json({}, { status })
  })
  if (status !== 401) meanwhile()
  const outcome = await outcomeOf(client.post('/users/registry/greeting', {}))
  return { outcome, sent: requests.length, token: localStorage.getItem('token') }
}

const logIn = (login: string) => () => void Object.assign(localStorage, { token: 'second', login })

beforeEach(() => {
  vi.spyOn(window.location, 'reload').mockImplementation(reload.mockReset())
  vi.spyOn(pages, 'openPage').mockImplementation(openPage.mockReset())
  pageSession.isApp = true
  // The page was not left after all.
  for (const press of ['pointerdown', 'keydown']) window.dispatchEvent(new Event(press))
})

it('sends no change with the token of another couple, but reloads the page', async () => {
  const sent = await saveAfter(logIn('isla@example.com'))
  expect(sent).toEqual({ outcome: 'left', sent: 0, token: 'second' })
  expect(reload).toHaveBeenCalledOnce()
})

it('continues after another log-in of the same couple', async () => {
  expect(await saveAfter(logIn('Ana@example.com'))).toEqual({ outcome: 'saved', sent: 1, token: 'second' })
  expect(reload).not.toHaveBeenCalled()
})

it('keeps the session of another couple that has signed in before a late 401', async () => {
  expect(await saveAfter(logIn('isla@example.com'), 401)).toMatchObject({ sent: 1, token: 'second' })
  expect([reload.mock.calls.length, openPage.mock.calls]).toEqual([1, []])
})

it('follows no link of the web site with the cookie of another couple, but reloads the page', () => {
  openForAna(() => Response.json({}))
  pageSession.isApp = false
  const follow = vi.fn()
  const link = document.body.appendChild(document.createElement('a'))
  link.addEventListener('click', follow)
  link.click()
  expect([follow.mock.calls.length, reload.mock.calls.length]).toEqual([1, 0])
  logIn('isla@example.com')()
  link.click()
  expect([follow.mock.calls.length, reload.mock.calls.length]).toEqual([1, 1])
})

it.each([
  ['the same couple logs in', logIn('mia@example.com'), 0],
  ['another couple signs up', () => void localStorage.setItem('login', 'zoe@example.com'), 1],
])('knows a new couple, which has no token on the web site: %s', (_what, meanwhile, reloads) => {
  pageSession.isApp = false
  localStorage.clear()
  beginSession('mia@example.com')
  meanwhile()
  document.body.appendChild(document.createElement('button')).click()
  expect(reload).toHaveBeenCalledTimes(reloads)
})

it('opens the start page after the couple has signed out on another tab, where the next one signs up', async () => {
  const signUp = () => {
    localStorage.clear()
    localStorage.setItem('lang', 'es_US')
  }
  expect(await saveAfter(signUp)).toMatchObject({ sent: 0, token: null })
  expect(localStorage.getItem('lang')).toBe('es_US')
  expect([reload.mock.calls, openPage.mock.calls]).toEqual([[], [['index']]])
  expect(takeSessionEnd()).toBe(false)
})

describe('an ended session', () => {
  const logInForThisScreen = ['index', { query: { nextpage: '/our-registry' } }]
  const load = () => outcomeOf(client.get('/users/resources/faqs'))
  const save = () => outcomeOf(whileRunning(() => client.post('/users/registry/greeting', {})))

  beforeEach(() => void openForAna(() => Response.json({ message: 'Unauthenticated.' }, { status: 401 })))

  it('leaves unsaved text alone until it is saved, and then asks', async () => {
    const text = {}
    markUnsaved(text, {})
    onTestFinished(() => markUnsaved(text, undefined))
    const ask = vi.fn<(question: string) => boolean>(() => false)
    vi.stubGlobal('confirm', ask)
    const ended = 'Your session has ended. Please log in again.'
    expect([await load(), ask.mock.calls]).toEqual([ended, []])
    expect([await save(), ask.mock.calls, openPage.mock.calls]).toEqual([
      ended,
      [[expect.stringContaining('session has ended')]],
      [],
    ])
    ask.mockReturnValue(true)
    expect(await save()).toBe('left')
    expect(openPage.mock.calls).toEqual([logInForThisScreen])
    const leaving = new Event('beforeunload', { cancelable: true })
    window.dispatchEvent(leaving)
    expect(leaving.defaultPrevented).toBe(false)
  })

  it('leads to the log-in, which says why, and shows no error on the page that is left', async () => {
    expect(await Promise.all([save(), load()])).toEqual(['left', 'left'])
    expect(openPage.mock.calls).toEqual([logInForThisScreen])
    expect([takeSessionEnd(), takeSessionEnd()]).toEqual([true, false])
  })

  it('reloads a page of the web site, also if the server only says that the CSRF token has expired', async () => {
    pageSession.isApp = false
    openForAna(() => Response.json({ message: 'CSRF token mismatch.' }, { status: 419 }))
    expect(await save()).toBe('left')
    expect(reload).toHaveBeenCalledOnce()
  })

  it('is no surprise after the account was closed', async () => {
    await expect(whileEndIsExpected(() => client.get('/our-registry'))).rejects.toMatchObject({ status: 401 })
    expect(openPage).not.toHaveBeenCalled()
  })
})
