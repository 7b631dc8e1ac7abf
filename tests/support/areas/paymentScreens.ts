import userEvent from '@testing-library/user-event'
import { render, screen, waitFor } from '@testing-library/vue'
import { expect, onTestFinished, vi } from 'vitest'
import { createMemoryHistory, createRouter, RouterView } from 'vue-router'
import type { Couple } from '@service/records/couple'
import type { CoupleKind } from '@service/records/profile'
import { settingsRoutes } from '@/app/settings/routes'
import { WV } from '@/shell/session/wv'
import { signIn } from '../signIn'

type Answer = (request: Request) => Response | Promise<Response> | undefined

interface Setting {
  couple?: CoupleKind
  change?: (couple: Couple) => void
  isApp?: boolean
  /** Prepared responses, by the end of their path. */
  answers?: Record<string, Answer>
}

export const settled = () =>
  waitFor(() => expect(screen.queryAllByRole('status', { name: 'Loading' })).toEqual([]))

export const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }))

export const fail =
  (status: number, body: object = {}) =>
  () =>
    Response.json(body, { status })

/** Renders the settings screens without the layout. Navigation to other pages is recorded instead. */
export async function openSettings(
  path: string,
  { couple, change, isApp = true, answers = {} }: Setting = {},
) {
  const { service, requests } = signIn((request) => {
    const { pathname } = new URL(request.url)
    return Object.entries(answers).find(([end]) => pathname.endsWith(end))?.[1](request)
  }, couple)
  change?.(service.couple)
  WV.isApp = isApp
  // The web site has no token, and its cookie is not available here.
  const { fetch } = service
  service.fetch = (request) => {
    const signedIn = new Request(request)
    signedIn.headers.set('authorization', `Bearer ${localStorage.getItem('token')}`)
    return fetch(signedIn)
  }
  const outside = { alert: vi.fn(), open: vi.fn(), assign: vi.spyOn(location, 'assign').mockReturnValue() }
  vi.stubGlobal('alert', outside.alert)
  vi.stubGlobal('open', outside.open)
  onTestFinished(() => {
    WV.isApp = true
    vi.unstubAllGlobals()
  })

  const elsewhere = { path: '/:other(.*)*', component: { render: () => null } }
  const named = settingsRoutes.map((route) => ({ ...route, name: route.meta?.name }))
  const router = createRouter({ history: createMemoryHistory(), routes: [...named, elsewhere] })
  await router.push(path)
  render(RouterView, { global: { plugins: [router] } })
  await settled()

  return {
    ...outside,
    router,
    answers,
    couple: service.couple,
    sent: (end: string) => requests.filter(({ path }) => path.split('?')[0]!.endsWith(end)),
    arrivesAt: (path: string) => waitFor(() => expect(router.currentRoute.value.path).toBe(path)),
    /** The server carries out the request, but its response gets lost. */
    loseAnswer: async (request: Request) => service.fetch(request).then(fail(504)),
    /** Delays the requests to a path until the returned function is called. */
    hold(end: string) {
      let release!: () => void
      const released = new Promise<void>((resolve) => (release = resolve))
      answers[end] = (request) => released.then(() => service.fetch(request))
      return release
    },
  }
}

/** Returns from the provider's page by a deep link, as on a phone. */
export function returnByLink(event: string, address: unknown, outcome: string): void {
  const params = { ...Object.fromEntries(new URL(String(address)).searchParams), outcome }
  document.body.dispatchEvent(new CustomEvent(event, { detail: { params } }))
}
