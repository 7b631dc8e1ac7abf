/*
 * Checks the page for sharing the website's address through the whole app at `/share/url`.
 * Clipboard and dialogs are mocked, so the tests read what would have been copied or shown, while
 * `signIn` supplies a service whose couple each test can alter before or after the page opens.
 */
import userEvent from '@testing-library/user-event'
import { screen, waitFor } from '@testing-library/vue'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { openRegistryApp } from '@tests/support/registryApp'
import { signIn } from '@tests/support/signIn'
import { productAnalytics } from '@/platform/tracking/analytics'
import { copyText } from '@/platform/clipboard'
import { showAlert } from '@/platform/dialogs'
import { WV } from '@/shell/session/wv'

vi.mock('@/platform/clipboard')
vi.mock('@/platform/dialogs')

// The reset drops recorded calls and any rejection set by another test, since the first test
// compares the full list of copied texts.
beforeEach(() => {
  WV.main_url = 'https://www.wv.example'
  vi.mocked(copyText).mockReset().mockResolvedValue()
})

const copy = async (name: string) => userEvent.click(await screen.findByRole('button', { name }))

// The log's requests get a 500, yet both copies must succeed and both must still be sent to the
// log.
test('both addresses are copied and counted, also while the log is down', async () => {
  vi.spyOn(console, 'debug').mockReturnValue()
  const track = vi.spyOn(productAnalytics, 'track')
  const { requests } = signIn(({ url }) =>
    url.endsWith('userlog') ? new Response(null, { status: 500 }) : undefined,
  )
  await openRegistryApp('/share/url')
  await copy('Copy Registry Url')
  await screen.findByText('Copied!')
  await copy('Copy Rsvp Url')

  expect(vi.mocked(copyText).mock.calls.flat()).toEqual([
    'https://www.wv.example/site/anaandben',
    'https://www.wv.example/rsvp/anaandben',
  ])
  expect(track).toHaveBeenCalledWith('Shared', { Method: 'url' })
  expect(track).toHaveBeenCalledWith('rsvp_link_copied')
  // Logging is not awaited by the copy, so its requests may turn up after the message.
  await waitFor(() =>
    expect(requests.filter(({ body }) => body.includes('"share_copy_url"'))).toHaveLength(2),
  )
})

test('a failed copy shows an error', async () => {
  vi.mocked(copyText).mockRejectedValue(new Error('Denied'))
  signIn()
  await openRegistryApp('/share/url')
  await copy('Copy Registry Url')
  await waitFor(() => expect(showAlert).toHaveBeenCalledWith(expect.stringContaining('/site/anaandben')))
  expect(screen.queryByText('Copied!')).toBeNull()
})

// Both preconditions are removed: a null path leaves no address, and RSVP is switched off. The
// last check catches a null path printed into the text.
test('without an address and RSVP there is nothing to copy', async () => {
  const { user, guests } = signIn().service.couple
  user.path = null
  guests.settings.rsvp_form_enabled = false
  await openRegistryApp('/share/url')
  await screen.findByRole('button', { name: 'Choose URL' })
  screen.getByRole('link', { name: 'Update RSVP' })
  expect(screen.queryByRole('button', { name: /Copy/ })).toBeNull()
  expect(document.body.textContent).not.toContain('null')
})

test('an address that the partner has changed is shown when the app is taken up again', async () => {
  const { user } = signIn().service.couple
  await openRegistryApp('/share/url')
  await screen.findAllByText('anaandben')
  user.path = 'ana-in-porto'
  // Only `Date` is faked. The timers stay real, because `findAllByText` needs them to keep
  // polling.
  vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  // Eight hours pass before the page reports that it is visible again, so the data counts as old
  // and is fetched anew.
  vi.setSystemTime(Date.now() + 8 * 3_600_000)
  document.dispatchEvent(new Event('visibilitychange'))
  await screen.findAllByText('ana-in-porto')
})
