import { beforeEach, expect, it, vi } from 'vitest'
import { useLocalService } from '@tests/support/localService'
import { reasonOf } from '../failures'
import { createHttpClient } from '../http'
import * as pages from '../pages'
import { leaveWhenSessionEnds } from './endedSession'
import { adoptStoredSession } from './pageCouple'
import { pageSession } from './session'

const client = createHttpClient()
leaveWhenSessionEnds(client)

const reload = vi.fn()
const openPage = vi.fn()

/** Opens a page for Ana, on which she changes something after `meanwhile` has happened on a second tab. */
async function saveAfter(meanwhile: () => void, status = 200) {
  const { requests } = useLocalService(client, () => {
    if (status === 401) meanwhile()
    return Response.json({}, { status })
  })
  Object.assign(localStorage, { token: 'first', login: 'ana@example.com' })
  adoptStoredSession()
  if (status !== 401) meanwhile()
  const save = client.post('/users/registry/greeting', {})
  const reason = await save.then(() => 'saved', reasonOf)
  return { reason, sent: requests.length, token: localStorage.getItem('token') }
}

const logIn = (login: string) => () => void Object.assign(localStorage, { token: 'second', login })

beforeEach(() => {
  vi.spyOn(window.location, 'reload').mockImplementation(reload.mockReset())
  vi.spyOn(pages, 'openPage').mockImplementation(openPage.mockReset())
  pageSession.isApp = true
  // After this, the page may reload again.
  window.dispatchEvent(new Event('pointerdown'))
})

it('sends no change with the token of another couple, but reloads the page', async () => {
  const { reason, ...rest } = await saveAfter(logIn('isla@example.com'))
  expect(rest).toEqual({ sent: 0, token: 'second' })
  expect(reason).toContain('Please reload the page')
  expect(reload).toHaveBeenCalledOnce()
})

it('continues after another log-in of the same couple', async () => {
  expect(await saveAfter(logIn('Ana@example.com'))).toEqual({ reason: 'saved', sent: 1, token: 'second' })
  expect(reload).not.toHaveBeenCalled()
})

it('keeps the session of another couple that has signed in before a late 401', async () => {
  expect(await saveAfter(logIn('isla@example.com'), 401)).toMatchObject({ sent: 1, token: 'second' })
  expect([reload.mock.calls.length, openPage.mock.calls]).toEqual([1, []])
})

it('opens the start page after the couple has signed out on another tab, where the next one signs up', async () => {
  const signUp = () => {
    localStorage.clear()
    localStorage.setItem('lang', 'es_US')
  }
  expect(await saveAfter(signUp)).toMatchObject({ sent: 0, token: null })
  expect(localStorage.getItem('lang')).toBe('es_US')
  expect([reload.mock.calls, openPage.mock.calls]).toEqual([[], [['index']]])
})
