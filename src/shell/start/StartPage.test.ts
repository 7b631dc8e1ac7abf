import { render, screen, waitFor, within } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { useLocalService } from '@tests/support/localService'
import type { Panel } from './useHomeScreen'

const leave = vi.fn()
const alert = vi.fn()

beforeEach(() => {
  document.head.innerHTML = ''
  vi.stubGlobal('alert', alert.mockReset())
  leave.mockReset()
  const replace = window.location.replace.bind(window.location)
  // The panels of the start page differ in the fragment only.
  vi.spyOn(window.location, 'replace').mockImplementation((url) =>
    String(url).startsWith('#') ? replace(url) : leave(url),
  )
  vi.spyOn(console, 'error').mockReturnValue()
})

/** A page remembers that it is leaving, so every test opens a new one. */
async function openPage(opensOn: Panel, answer?: Parameters<typeof useLocalService>[1]) {
  vi.resetModules()
  const { pageClient } = await import('../http')
  const { requests } = useLocalService(pageClient, answer)
  localStorage.removeItem('token')
  const { default: StartPage } = await import('./StartPage.vue')
  render(StartPage, { props: { opensOn, passingThrough: false } })
  return requests
}

async function fillIn(fields: Record<string, string>) {
  for (const [placeholder, text] of Object.entries(fields)) {
    await userEvent.type(await screen.findByPlaceholderText(placeholder), text)
  }
}
const button = async (name: string) =>
  within(await screen.findByRole('region')).findByRole('button', { name })
const tap = async (name: string) => userEvent.click(await button(name))
const registryAppOpened = () => waitFor(() => expect(leave.mock.calls).toEqual([['registry-app.html']]))

it('reports each view once, also with the Back button of the browser', async () => {
  const tag = vi.fn()
  vi.stubGlobal('ga', tag)
  const views = () => tag.mock.calls.map(([, , view]) => (view as { screenName: string }).screenName)
  await openPage('home')
  await userEvent.click(await screen.findByRole('button', { name: 'Log In' }))
  await tap('Back')
  await userEvent.click(screen.getAllByRole('button', { name: 'Log In' })[0]!)
  history.back()
  await waitFor(() => expect(views()).toHaveLength(4))
  expect(views().map((view) => view.split('#')[1])).toEqual(['signin', 'home', 'signin', 'home'])
})

describe('logging in', () => {
  it('stores the token and opens the registry app, once for two taps', async () => {
    const requests = await openPage('home')
    await userEvent.click(await screen.findByRole('button', { name: 'Log In' }))
    await fillIn({ 'E-mail': 'ana@example.com', 'Your Password': 'honeymoon' })
    await Promise.all([tap('Log In'), tap('Log In')])
    expect(await button('Signing In')).toBeTruthy()
    await registryAppOpened()
    expect(requests).toHaveLength(1)
    expect(localStorage.getItem('token')).toBeTruthy()
    expect(localStorage.getItem('auth')).toBe('true')
  })

  it('opens the registry app after a reply without a token, and stores nothing', async () => {
    await openPage('signin', () => Response.json({ data: {} }))
    await fillIn({ 'E-mail': 'ana@example.com', 'Your Password': 'honeymoon' })
    await tap('Log In')
    await registryAppOpened()
    expect(localStorage.getItem('auth')).toBeNull()
  })

  it.each([
    ['ana', 'honeymoon', 'en_GB', 'Please use a proper e-mail address.', 0],
    ['ana@example.com', 'abc', 'es_US', 'Por favor, usar por lo menos cuatro caracteres', 0],
    ['ana@example.com', 'wrong', 'en_US', 'There was an error, please try again.', 1],
  ])('with %s and %s in %s says "%s" and keeps what was typed', async (email, password, lang, text, sent) => {
    localStorage.setItem('lang', lang)
    const requests = await openPage('signin')
    await fillIn({ 'E-mail': email, 'Your Password': password })
    await tap('Log In')
    await waitFor(() => expect(alert).toHaveBeenCalledExactlyOnceWith(text))
    expect(requests).toHaveLength(sent)
    expect(screen.getByPlaceholderText<HTMLInputElement>('E-mail').value).toBe(email)
    expect(await button('Log In')).toBeTruthy()
    expect(leave).not.toHaveBeenCalled()
  })

  it.each([
    ['a wrong password once, although the server has another CSRF token by now', 401, ['POST']],
    ['the password again after an expired CSRF token, with a new one', 419, ['POST', 'GET', 'POST']],
  ])('sends %s', async (_what, status, methods) => {
    document.head.innerHTML = '<meta name="csrf-token" content="old">'
    const requests = await openPage('signin', ({ method, headers }) => {
      if (method === 'GET') return new Response('<meta name="csrf-token" content="new">')
      return new Response('', { status: headers.get('X-CSRF-TOKEN') === 'new' ? 200 : status })
    })
    await fillIn({ 'E-mail': 'ana@example.com', 'Your Password': 'honeymoon' })
    await tap('Log In')
    await waitFor(() => expect([...alert.mock.calls, ...leave.mock.calls]).toHaveLength(1))
    expect(requests.map(({ method }) => method)).toEqual(methods)
  })
})

describe('the older sign-up', () => {
  const account = {
    'Your Full Name': 'Ana Berg',
    'E-mail': 'ana@example.com',
    'Strong Password': 'honeymoon',
  }

  it('opens the registry app for a new account', async () => {
    const requests = await openPage('signup', () => new Response('success'))
    await fillIn(account)
    await tap('Continue')
    await registryAppOpened()
    expect(requests[0]?.body).toContain('signup_name1=Ana+Berg&signup_email=ana%40example.com')
    expect({ ...localStorage }).not.toContain('honeymoon')
  })

  const refuse = ({ url }: Request) =>
    url.includes('signup') ? new Response('This e-mail address is taken.') : undefined

  it('opens it also when the browser has sent the request twice by itself', async () => {
    await openPage('signup', refuse)
    await fillIn(account)
    await tap('Continue')
    await registryAppOpened()
    expect(alert).not.toHaveBeenCalled()
  })

  it('shows the error message of the server', async () => {
    await openPage('signup', refuse)
    await fillIn({ ...account, 'Strong Password': 'not Ana’s' })
    await tap('Continue')
    await waitFor(() => expect(alert).toHaveBeenCalledWith('This e-mail address is taken.'))
    expect(leave).not.toHaveBeenCalled()
  })
})
