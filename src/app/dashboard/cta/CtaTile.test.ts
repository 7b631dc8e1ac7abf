/*
 * Clicks through the tile that shows one call to action at a time, and checks what follows a
 * success, a failure and repeated taps. Each test brings up the call it needs by altering the
 * couple, and a gate from refusing() lets a request fail first and succeed later within the same
 * test. Navigation is mocked where a click would leave the page, so the tile stays mounted and the
 * next call can be observed.
 */
import { fireEvent, screen } from '@testing-library/vue'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { untilQuiet } from '@tests/support/localService'
import { showTile } from '@tests/support/tile'
import { productAnalytics } from '@/platform/tracking/analytics'
import { WV } from '@/shell/session/wv'
import CtaTile from './CtaTile.vue'

beforeEach(() => void (WV.isApp = true))

/** Rejects the requests to a path until told otherwise. */
function refusing(path: string, status = 422) {
  // The answer callback reads isShut at each request, so setting it to false lets later requests
  // through without mounting the tile again. Undefined means that the gate does not answer.
  const gate = {
    isShut: true,
    answer: ({ url }: Request) =>
      gate.isShut && url.endsWith(path) ? new Response('{}', { status }) : undefined,
  }
  return gate
}

it('sends the e-mail again until it was sent', async () => {
  const gate = refusing('/resend-email-verification')
  const { sent } = await showTile(CtaTile, {
    answer: gate.answer,
    change: ({ user }) => (user.email_verified_at = null),
  })
  await fireEvent.click(screen.getByRole('button', { name: 'Resend E-mail Verification' }))
  const retry = await screen.findByRole('button', { name: 'There was an error. Retry?' })
  gate.isShut = false
  await fireEvent.click(retry)
  // This second tap must be swallowed: one refused request and one retry make the 2 expected
  // below.
  await fireEvent.click(retry)
  expect((await screen.findByRole<HTMLButtonElement>('button', { name: 'Sent!' })).disabled).toBe(true)
  expect(sent('/resend-email-verification')).toBe(2)
})

it('no longer asks for the verification of an address when the couple comes back from its e-mail', async () => {
  const { service } = await showTile(CtaTile, { change: ({ user }) => (user.email_verified_at = null) })
  const reminder = screen.getByText('Please verify your e-mail address.')
  service.couple.user.email_verified_at = '2027-01-01'
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.waitFor(() => expect(reminder.isConnected).toBe(false))
})

it('moves on once a step was followed, and offers it again when that was not recorded', async () => {
  const leave = vi.spyOn(window.location, 'assign').mockReturnValue()
  const gate = refusing('/set-download-qr-cta-attribute')
  await showTile(CtaTile, { answer: gate.answer })
  const getCode = screen.getByRole('link', { name: 'Get QR Code' })
  await fireEvent.click(getCode)
  expect(leave).toHaveBeenLastCalledWith('registry-app.html#/share/print-cards/qr-code')
  // The gate may open only after the first request was refused. Otherwise that request could
  // succeed, and the link would never be offered a second time.
  await vi.waitFor(() => expect(getCode.getAttribute('aria-busy')).toBe('false'))
  gate.isShut = false
  await fireEvent.click(getCode)
  await screen.findByRole('link', { name: 'Share' })
})

it('ignores repeated taps on the next step', async () => {
  vi.spyOn(window.location, 'assign').mockReturnValue()
  const { sent } = await showTile(CtaTile, { change: ({ attributes }) => (attributes.length = 0) })
  // Faked after mounting, and just the timeouts, so that the test controls the 700 ms pause in
  // moveOn.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  // Eight taps 50 ms apart take 400 ms, which is within the pause, so the same link is still
  // there. The 400 ms after the loop make 800 and end the pause; then the next call appears.
  for (let tap = 0; tap < 8; tap++) {
    await fireEvent.click(screen.getAllByRole('link')[0]!)
    await untilQuiet()
    await vi.advanceTimersByTimeAsync(50)
  }
  await vi.advanceTimersByTimeAsync(400)
  await screen.findByRole('link', { name: 'Design Website' })
  expect(sent('-attribute')).toBe(1)
})

it('shows an error if the conversion to the website fails', async () => {
  const alert = vi.fn()
  vi.stubGlobal('alert', alert)
  await showTile(CtaTile, {
    change(couple) {
      // Without this mark the design call comes up, whose click starts the conversion that the 504
      // below lets fail.
      couple.attributes = couple.attributes.filter((one) => one.attribute_key !== 'HAS_SEEN_DESIGN_SITE')
    },
    answer: ({ method }) => (method === 'POST' ? new Response(null, { status: 504 }) : undefined),
  })
  await fireEvent.click(await screen.findByRole('link', { name: 'Design Website' }))
  await vi.waitFor(() => expect(alert).toHaveBeenCalledOnce())
})

it('opens the page once for several taps, also if the report gets lost', async () => {
  const { router } = await showTile(CtaTile, { change: ({ website }) => (website.modules.length = 0) })
  const push = vi.spyOn(router, 'push').mockResolvedValue(undefined)
  // The mock returns true and does nothing more, so the page has to open without any word that the
  // report arrived.
  const track = vi.spyOn(productAnalytics, 'track').mockReturnValue(true)
  const add = screen.getByRole('link', { name: 'Add A Photo' })
  await fireEvent.click(add)
  await fireEvent.click(add)
  await vi.waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith('/site/cover'))
  expect(track).toHaveBeenCalledOnce()
})

it('shows no step after a failed load, and the right one after "Reload"', async () => {
  const gate = refusing('/details', 404)
  await showTile(CtaTile, { answer: gate.answer })
  // After a failed load no call may be guessed from incomplete data, so there must be no link at
  // all until "Reload" succeeds.
  expect(screen.queryByRole('link')).toBeNull()
  gate.isShut = false
  await fireEvent.click(screen.getByRole('button', { name: 'Reload' }))
  await screen.findByRole('link', { name: 'Get QR Code' })
})
