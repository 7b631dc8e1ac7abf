import { screen } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import * as pages from '../pages'
import { notices } from './notices'
import { followNetwork } from './offline'
import { showFailedToLoadUserData, showRoadblock } from './roadblock'

const tap = async (name: string) => userEvent.click(await screen.findByRole('button', { name }))
const heading = () => screen.queryByRole('heading')?.textContent

beforeEach(() => {
  notices.offline = notices.roadblock = undefined
  vi.spyOn(console, 'log').mockReturnValue()
})

describe('the road-block', () => {
  it('starts the page again, and works again when that fails too', async () => {
    let failures = 2
    const start = vi.fn(async () => {
      if (failures-- > 0) showFailedToLoadUserData(start)
    })
    await start()
    await tap('Retry')
    expect(heading()).toBe("Sorry, we can't connect.")
    await tap('Retry')
    expect(start).toHaveBeenCalledTimes(3)
    expect(heading()).toBeUndefined()
  })

  it('retries by itself once the phone is online, even after several failures', async () => {
    vi.spyOn(console, 'debug').mockReturnValue()
    let failures = 2
    const start = vi.fn(async () => {
      if (failures-- > 0) showFailedToLoadUserData(start)
    })
    await start()
    for (const shown of [true, false]) {
      window.dispatchEvent(new Event('online'))
      await vi.waitFor(() => expect(notices.roadblock !== undefined).toBe(shown))
      await new Promise((resolve) => setTimeout(resolve))
    }
    expect(start).toHaveBeenCalledTimes(3)
  })

  it('can sign out, which deletes all data, and can open the contact page', async () => {
    const goTo = vi.spyOn(window.location, 'assign').mockReturnValue()
    localStorage.setItem('token', 't')
    showFailedToLoadUserData(() => undefined)
    await tap('Contact Us')
    expect(goTo).toHaveBeenLastCalledWith(expect.stringMatching(/\/ContactUs$/))
    const send = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(null, { status: 503 }))
    await tap('Sign Out & Try Again')
    expect(send).toHaveBeenCalledWith(
      expect.stringMatching(/logout$/),
      expect.objectContaining({ keepalive: true }),
    )
    expect(Object.keys(localStorage)).toEqual(['unheardSignOut'])
    expect(goTo).toHaveBeenLastCalledWith(pages.pageAddress('index'))
  })

  it('offers no sign-out to guests', async () => {
    showRoadblock(() => undefined, { signOut: undefined })
    await screen.findByRole('button', { name: 'Retry' })
    expect(screen.queryByRole('button', { name: /Sign Out/ })).toBeNull()
  })

  it('can stay until the retry has worked', async () => {
    vi.spyOn(console, 'error').mockReturnValue()
    const retry = vi.fn().mockRejectedValueOnce(new Error('still down')).mockResolvedValueOnce(undefined)
    showRoadblock(retry, {
      staysUntilRetried: true,
      texts: { retry: 'Reintentarlo', signOut: 'Cerrar sesión', contact: 'Contáctanos' },
    })
    await tap('Reintentarlo')
    expect(heading()).toBeDefined()
    await tap('Reintentarlo')
    expect(heading()).toBeUndefined()
  })
})

it('covers the page while the device is offline, also a road-block', async () => {
  const stop = followNetwork('newer')
  showFailedToLoadUserData(() => undefined)
  window.dispatchEvent(new Event('offline'))
  expect(await screen.findByText('Sorry... no network connection')).toBeTruthy()
  window.dispatchEvent(new Event('online'))
  expect(await screen.findByText("Sorry, we can't connect.")).toBeTruthy()
  stop()
})
