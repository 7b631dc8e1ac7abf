import { render, screen, waitFor } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { createMemoryHistory } from 'vue-router'
import { useLocalService } from '@tests/support/localService'
import { signupAnswers } from '@tests/support/signupAnswers'

const assign = vi.fn()
const alert = vi.fn()

beforeEach(() => {
  vi.stubGlobal('alert', alert.mockReset())
  assign.mockReset()
  for (const way of ['assign', 'replace'] as const) vi.spyOn(window.location, way).mockImplementation(assign)
  vi.spyOn(console, 'error').mockReturnValue()
})

type Answer = Parameters<typeof useLocalService>[1]

/** The answers and the lock belong to the page, so every test opens a new one. */
async function openStep({ answer, shell }: { answer?: Answer; shell?: number } = {}) {
  vi.resetModules()
  localStorage.setItem('SignupData', JSON.stringify(signupAnswers))
  const { signupClient } = await import('../../requests')
  const { pageClient } = await import('@/shell/http')
  const { service, requests, connection } = useLocalService([signupClient, pageClient], answer)
  const { WV } = await import('@/shell/session/wv')
  WV.data = { config: { main_url: location.origin }, ...(shell && { shell_user: { id: shell } }) }
  const { createSignupRouter } = await import('../router')
  const { default: Email } = await import('./Email.vue')
  const router = createSignupRouter(createMemoryHistory())
  render(Email, { global: { plugins: [router] } })
  const sent = (path: string) => requests.filter((request) => request.path.startsWith(path))
  return { service, connection, accounts: () => sent('/signup?').concat(sent('/signup/update')), sent }
}

async function fillIn(fields: Record<string, string> = {}) {
  const all = {
    'E-mail Address': 'mia@example.com',
    'Confirm E-mail Address': 'mia@example.com',
    Password: 'Honeymoon!1',
    'Phone Number*': '8315550142',
    ...fields,
  }
  for (const [label, text] of Object.entries(all)) await userEvent.type(screen.getByLabelText(label), text)
}
const letsGo = () => userEvent.click(screen.getByRole('button', { name: /Let's Go/ }))
const registryAppOpened = () => waitFor(() => expect(assign.mock.calls).toEqual([['registry-app.html']]))

describe('creating the account', () => {
  it('creates one account for three taps, logs the couple in and deletes the answers', async () => {
    vi.spyOn(console, 'debug').mockReturnValue()
    const brokenTag = vi.fn(() => {
      throw new Error('An advertising tag must not stop the sign-up')
    })
    for (const name of ['ga', 'fbq', 'google_trackConversion']) vi.stubGlobal(name, brokenTag)
    const { accounts } = await openStep()
    await fillIn({ 'Confirm E-mail Address': 'Mia@example.com' })
    const button = screen.getByRole('button', { name: /Let's Go/ })
    await Promise.all([userEvent.click(button), userEvent.click(button), userEvent.click(button)])
    await registryAppOpened()
    await userEvent.click(button)
    expect(accounts()).toHaveLength(1)
    expect(brokenTag).toHaveBeenCalledTimes(3)
    expect(JSON.parse(accounts()[0]!.body)).toMatchObject({
      first_name: 'Mia',
      email: 'mia@example.com',
      password: 'Honeymoon!1',
      phone: { country_code: '1', country_characters: 'us', phone_number: '8315550142' },
      utm: null,
    })
    expect(localStorage.getItem('SignupData')).toBeNull()
    // Phone shells keep no cookies, and an older token would belong to another couple.
    expect(localStorage.getItem('token')).toMatch(/^[\da-f-]{36}$/)
  })

  it.each([
    ['signs the new couple in after a log-in that got lost', 1, 'registry-app.html'],
    ['opens the log-in with its address when the new couple gets no token', 9, 'index.html?signin=true'],
  ])('%s', async (_, failures, nextPage) => {
    let left = failures
    const { accounts } = await openStep({
      answer: ({ url }) =>
        url.includes('login/mobile') && left-- > 0 ? new Response('', { status: 500 }) : undefined,
    })
    await fillIn()
    await letsGo()
    await waitFor(() => {
      window.dispatchEvent(new Event('online'))
      expect(assign.mock.calls).toEqual([[nextPage]])
    })
    expect(accounts()).toHaveLength(1)
    expect(alert).not.toHaveBeenCalled()
    expect(sessionStorage.getItem('newAccount')).toBe(failures > 1 ? 'mia@example.com' : null)
  })

  it('sends a number that Enter finds still being typed, and never stores the password', async () => {
    const { accounts } = await openStep()
    await fillIn()
    expect(localStorage.getItem('SignupData')).toContain('mia@example.com')
    expect(localStorage.getItem('SignupData')).not.toContain('Honeymoon!1')
    await userEvent.keyboard('{Enter}')
    await registryAppOpened()
    expect(accounts()[0]!.body).toContain('"phone_number":"8315550142"')
  })

  it('can be tried again after the server failed', async () => {
    let fails = true
    const { accounts } = await openStep({
      answer: ({ url }) => (fails && url.includes('fromApp') ? new Response('', { status: 500 }) : undefined),
    })
    await fillIn()
    await letsGo()
    await waitFor(() => expect(alert).toHaveBeenCalledExactlyOnceWith('An error occured, please try again'))
    expect(assign).not.toHaveBeenCalled()
    expect(localStorage.getItem('SignupData')).toContain('Mia')
    fails = false
    await letsGo()
    await registryAppOpened()
    expect(accounts()).toHaveLength(2)
  })

  it.each([false, true])(
    'goes on with an account whose making got no answer (no log-in at first: %s)',
    async (isDown) => {
      let hasLogIn = !isDown
      const { connection, accounts } = await openStep({
        answer: ({ url }) =>
          !hasLogIn && url.includes('login') ? new Response('', { status: 504 }) : undefined,
      })
      await fillIn()
      await waitFor(() => expect(screen.getByLabelText('E-mail Address').className).toContain('is-valid'))
      connection.losesChanges = 'signup?'
      await letsGo()
      if (isDown) {
        await waitFor(() =>
          expect(alert).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('could not confirm')),
        )
        hasLogIn = true
        await letsGo()
      }
      await registryAppOpened()
      expect(accounts()).toHaveLength(1)
    },
  )

  it('continues if the browser has repeated the request by itself', async () => {
    const step = await openStep({
      answer: async (request) => {
        if (request.url.includes('fromApp')) await step.service.fetch(request.clone())
        return undefined
      },
    })
    await fillIn()
    await letsGo()
    await registryAppOpened()
    expect(alert).not.toHaveBeenCalled()
  })

  it('treats an HTML page as an error and keeps the answers', async () => {
    const loginPage = new Response('<html></html>', { headers: { 'Content-Type': 'text/html' } })
    await openStep({ answer: ({ url }) => (url.includes('fromApp') ? loginPage.clone() : undefined) })
    await fillIn()
    await letsGo()
    await waitFor(() => expect(alert).toHaveBeenCalledExactlyOnceWith('An error occured, please try again'))
    expect(assign).not.toHaveBeenCalled()
    expect(localStorage.getItem('SignupData')).toContain('Mia')
  })

  it('keeps the answers if a captive portal responds instead of the server', async () => {
    const page = new Response('<!doctype html><p>Welcome', { headers: { 'Content-Type': 'text/html' } })
    await openStep({ answer: ({ url }) => (/fromApp|login/.test(url) ? page.clone() : undefined) })
    await fillIn()
    await letsGo()
    await waitFor(() =>
      expect(alert).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('could not confirm')),
    )
    expect(assign).not.toHaveBeenCalled()
    expect(localStorage.getItem('SignupData')).toContain('Mia')
  })

  it('shows the server’s error message as text next to the URL', async () => {
    const validation_errors = { email: ['<b>No</b>', 'Not this one'], password: ['Too weak'] }
    const error = { code: 3501, detail: 'Please check', meta: { validation_errors } }
    await openStep({
      answer: ({ url }) => (url.includes('fromApp') ? Response.json({ error }, { status: 422 }) : undefined),
    })
    await fillIn()
    await letsGo()
    expect(await screen.findByText('<b>No</b>,Not this one')).toBeTruthy()
    expect(alert).toHaveBeenCalledExactlyOnceWith('Please check\n<b>No</b>\nNot this one\nToo weak')
  })

  it('completes only the account that the server holds for this visitor', async () => {
    const { accounts } = await openStep({ shell: 4711 })
    await fillIn()
    await letsGo()
    await waitFor(() => expect(alert).toHaveBeenCalledOnce())
    expect(accounts().map(({ path }) => path)).toEqual(['/signup/update'])
    expect(assign).not.toHaveBeenCalled()
  })
})

describe('before anything is sent', () => {
  it('marks missing values and focuses the first one', async () => {
    const { accounts } = await openStep()
    await letsGo()
    expect(screen.getByText('Please enter a valid email address')).toBeTruthy()
    expect(screen.getByText('Please enter a valid phone number.')).toBeTruthy()
    expect(screen.getAllByText('Field is required!')).toHaveLength(2)
    await waitFor(() => expect(document.activeElement?.id).toBe('email'))
    expect(accounts()).toEqual([])
  })

  it('Enter stays in the phone field until the number is complete or marked as unable to receive texts', async () => {
    await openStep()
    const box = screen.getByLabelText('I don’t have a phone that gets texts')
    for (const field of [screen.getByLabelText('Phone Number*'), box]) {
      field.focus()
      await userEvent.keyboard('{Enter}')
      expect(screen.getByText('Please enter a valid phone number.')).toBeTruthy()
      expect(document.activeElement).toBe(field)
    }
  })

  it.each([
    [undefined, /already in use.*sign in/],
    [503, /An error occured, please try again/],
  ])('says of an address, when the check answers %s, %s', async (status, text) => {
    const { accounts } = await openStep({
      answer: ({ url }) => (status && url.includes('check-email') ? new Response('', { status }) : undefined),
    })
    await fillIn({ 'E-mail Address': 'ana@example.com', 'Confirm E-mail Address': 'ana@example.com' })
    await letsGo()
    await waitFor(() => expect(document.querySelector('#email-error')?.textContent).toMatch(text))
    expect(accounts()).toEqual([])
  })

  it('sends no number for guests without a phone, even if one was stored before', async () => {
    const { accounts } = await openStep()
    await fillIn()
    await userEvent.tab()
    expect(localStorage.getItem('SignupData')).toContain('8315550142')
    const phone = screen.getByLabelText('Phone Number*')
    await userEvent.clear(phone)
    await userEvent.type(phone, '+1')
    await userEvent.click(screen.getByLabelText('I don’t have a phone that gets texts'))
    await letsGo()
    await registryAppOpened()
    expect(JSON.parse(accounts()[0]!.body)).toMatchObject({
      phone: { country_code: '1', phone_number: '', cannot_receive_sms: true },
    })
  })
})
