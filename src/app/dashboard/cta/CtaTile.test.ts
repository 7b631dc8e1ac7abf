import { fireEvent, render, screen } from '@testing-library/vue'
import { createMemoryHistory } from 'vue-router'
import { beforeEach, expect, it, vi } from 'vitest'
import { useLocalService } from '@tests/localService'
import { productAnalytics } from '@/platform/analytics'
import { WV } from '@/shell/session/wv'
import { apiClient } from '../../core/apiClient'
import { createRegistryRouter } from '../../core/router/router'
import CtaTile from './CtaTile.vue'

beforeEach(() => {
  vi.spyOn(console, 'log').mockReturnValue()
  vi.spyOn(console, 'error').mockReturnValue()
  WV.isApp = true
})

function show(answer?: Parameters<typeof useLocalService>[1]) {
  const { service, requests } = useLocalService(apiClient, answer)
  const { couple } = service
  WV.user_id = couple.account.id
  const router = createRegistryRouter(createMemoryHistory('/'))
  const draw = () => render(CtaTile, { global: { plugins: [router] } })
  return { couple, requests, router, draw }
}

const refused = () => new Response('{}', { status: 422 })

it('sends the e-mail again until it was sent', async () => {
  let fails = true
  const { couple, draw, requests } = show(({ url }) =>
    fails && url.endsWith('/resend-email-verification') ? refused() : undefined,
  )
  couple.user.email_verified_at = null
  draw()
  await fireEvent.click(await screen.findByRole('button', { name: 'Resend E-mail Verification' }))
  const retry = await screen.findByRole('button', { name: 'There was an error. Retry?' })
  fails = false
  await fireEvent.click(retry)
  await fireEvent.click(retry)
  expect((await screen.findByRole<HTMLButtonElement>('button', { name: 'Sent!' })).disabled).toBe(true)
  expect(requests.filter(({ path }) => path.endsWith('/resend-email-verification'))).toHaveLength(2)
})

it('moves on once a step was followed, and offers it again when that was not recorded', async () => {
  const leave = vi.spyOn(window.location, 'assign').mockReturnValue()
  let fails = true
  const { draw } = show(({ url }) =>
    fails && url.endsWith('/set-download-qr-cta-attribute') ? refused() : undefined,
  )
  draw()
  const getCode = await screen.findByRole('link', { name: 'Get QR Code' })
  await fireEvent.click(getCode)
  expect(leave).toHaveBeenLastCalledWith('registry-app.html#/share/print-cards/qr-code')
  await vi.waitFor(() => expect(getCode.getAttribute('aria-busy')).toBe('false'))
  fails = false
  await fireEvent.click(getCode)
  await screen.findByRole('link', { name: 'Share' })
})

it('goes once for any number of taps, also when the report gets lost', async () => {
  const { couple, router, draw } = show()
  couple.website.modules.length = 0
  draw()
  const push = vi.spyOn(router, 'push').mockResolvedValue(undefined)
  const track = vi.spyOn(productAnalytics, 'track').mockReturnValue(true)
  const add = await screen.findByRole('link', { name: 'Add A Photo' })
  await fireEvent.click(add)
  await fireEvent.click(add)
  await vi.waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith('/site/cover'))
  expect(track.mock.calls.filter(([event]) => event === 'Add A Photo Dash Banner')).toHaveLength(1)
})

it('shows no step while it cannot know which, and finds it on "Reload"', async () => {
  let fails = true
  const { draw } = show(({ url }) =>
    fails && url.endsWith('/details') ? new Response('', { status: 404 }) : undefined,
  )
  draw()
  const reload = await screen.findByRole('button', { name: 'Reload' })
  expect(screen.queryByRole('link')).toBeNull()
  fails = false
  await fireEvent.click(reload)
  await screen.findByRole('link', { name: 'Get QR Code' })
})
