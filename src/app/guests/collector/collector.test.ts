/*
 * The tests open the contact collector page with a chosen "seen" mark and check when the
 * introduction appears, how its steps advance and what sets the mark. The last one follows the
 * collector link from the copy button to the guest list of the test service.
 */
import userEvent from '@testing-library/user-event'
import { screen } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { attributeValue, setAttribute } from '@service/records/attributes'
import { press } from '@tests/support/areas/guestList'
import { openRegistryApp, resizeTo } from '@tests/support/registryApp'
import { signIn } from '@tests/support/signIn'
import { WV } from '@/shell/session/wv'
import { useUserAttributesStore } from '../../store/user_attributes'

const SEEN = 'USER_SEEN_RSVP_POPUP'

async function open({ seen, hasCarousel = false }: { seen?: string; hasCarousel?: boolean }) {
  const { service, requests } = signIn()
  const { attributes } = service.couple
  if (seen) setAttribute(attributes, SEEN, seen)
  // The flag chooses between the single introduction and the carousel of four steps.
  Object.assign(WV, { main_url: 'http://wv.test', rsvp_popup_new_flag: hasCarousel })
  await openRegistryApp('/guest/contact-collector')
  // The page is ready for checks only when the attributes have loaded, since the mark that decides
  // about the dialog is among them.
  await vi.waitFor(() => expect(useUserAttributesStore()._ts).not.toBe(0))
  const link = await screen.findByLabelText<HTMLTextAreaElement>('Contact Info Collector Link')
  return { service, requests, link: link.value, seenMark: () => attributeValue(attributes, SEEN) }
}

// A missing mark, "0" and "abc" all count as not seen, whereas the "2" in the last test keeps the
// dialog away.
it.each([undefined, '0', 'abc'])(
  'introduces the tools while the mark is %s; Escape does not set it',
  async (seen) => {
    const { requests } = await open({ seen })
    await screen.findByText('Collect Guest Info, Send RSVPs, and Stay Organized')
    await userEvent.keyboard('{Escape}')
    expect(screen.queryByRole('dialog')).toBeNull()
    expect(requests.filter(({ path }) => path.includes('set-user-seen'))).toEqual([])
  },
)

it('goes through four steps with the films for the window, then counts as seen', async () => {
  const { seenMark } = await open({ hasCarousel: true })
  const film = async () => (await screen.findByLabelText('New RSVP Guest List Tools')).getAttribute('src')
  await press('Next')
  expect(await film()).toMatch(/SecondFrameMob\.mp4$/)
  // At a width of 768 the step that is already open must swap its film, without another press.
  resizeTo(768)
  await vi.waitFor(async () => expect(await film()).toMatch(/SecondFrameDesk\.mp4$/))
  // With the press above, "Next" is used three times, from step 1 to step 4, where the button
  // reads "Get Started". Only this last press sets the mark.
  for (const text of ['Next', 'Next', 'Get Started']) await press(text)
  await vi.waitFor(() => expect(seenMark()).toBe('1'))
  expect(screen.queryByRole('dialog')).toBeNull()
})

it('copies a link on which a guest gets onto the list', async () => {
  // The stub reports success at once, which lets "Copied" appear.
  const copy = vi.fn((_: string, done: () => void) => done())
  vi.stubGlobal('cordova', { plugins: { clipboard: { copy } } })
  const { service, requests, link } = await open({ seen: '2' })
  await userEvent.click(screen.getByLabelText('Copy Contact Collector Link'))
  await screen.findByText('Copied')
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(copy.mock.calls[0]?.[0]).toBe(link)
  await vi.waitFor(() =>
    expect(requests.some(({ body }) => body.includes('share_contact_collector_url'))).toBe(true),
  )

  const body = JSON.stringify({ fname: 'Zoë', lname: 'Lee', city: 'Zürich' })
  // The guest's form goes to the very link that the page shows, so a link that is merely well
  // formed would not pass. The names with "ë" and "ü" must arrive unchanged.
  await service.fetch(
    new Request(link, { method: 'POST', body, headers: { 'content-type': 'application/json' } }),
  )
  expect(service.couple.guests.groups[0]?.guests).toMatchObject([{ fname: 'Zoë', city: 'Zürich' }])
})
