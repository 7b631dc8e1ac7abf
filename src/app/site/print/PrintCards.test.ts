/*
 * Opens the print cards tab inside the whole app and checks which files its buttons order. Each
 * test goes through openTab, which signs in, changes the couple, fills the session and only then
 * opens the app at a section's address. No PDF is made: a stubbed in-app browser records the
 * addresses it is told to open, and the tests compare these with the choices made on the page.
 */
import userEvent from '@testing-library/user-event'
import { screen, waitFor } from '@testing-library/vue'
import { expect, test, vi } from 'vitest'
import type { Couple } from '@service/records/couple'
import { memeData } from '@service/records/catalogues/memes'
import { openRegistryApp } from '@tests/support/registryApp'
import { signIn } from '@tests/support/signIn'
import { tagManagerQueue } from '@/platform/tracking/analytics'
import { WV } from '@/shell/session/wv'

const SITE = 'https://www.wv.example'
const NOTE = 'Note: Update print settings to print PDF double-sided.'

/**
 * The change has to come before the app opens, because the page reads the couple while it loads.
 * The returned opened is a function, so it can be called again after more downloads, and it cuts
 * off the common start of the addresses.
 */
async function openTab(section: string, change?: (couple: Couple) => void, countrycode = 'US') {
  const { service } = signIn()
  change?.(service.couple)
  Object.assign(WV, { main_url: SITE, cdnu: SITE, countrycode, ...memeData(SITE) })
  const open = vi.fn()
  vi.stubGlobal('cordova', { InAppBrowser: { open } })
  const { router } = await openRegistryApp(`/share/print-cards${section}`)
  await waitFor(() => expect(screen.queryByRole('status', { name: 'Loading' })).toBeNull())
  const opened = () => open.mock.calls.map(([address]) => address.replace(`${SITE}/users/resources/`, ''))
  return { router, opened, id: service.couple.account.id }
}

const button = (name: string) => screen.getByRole<HTMLButtonElement>('button', { name })
const press = (name: string) => userEvent.click(button(name))
/**
 * File names in document order: the photo, then the border, then the stamp if one is chosen.
 */
const previewed = () =>
  [...screen.getByRole('figure').querySelectorAll('img')].map(({ src }) => src.split('/').at(-1))

test('the QR codes come first, and the tab follows the address', async () => {
  const push = vi.spyOn(tagManagerQueue, 'push')
  const { router, opened, id } = await openTab('')
  await press('Download Registry QR')
  await press('Download RSVP QR')
  expect(opened()).toEqual([`get-registry-qr-code?user_id=${id}`, `get-rsvp-qr-code?user_id=${id}`])
  // Two codes were downloaded, but the share is reported once.
  expect(push).toHaveBeenCalledExactlyOnceWith({ event: 'shared', method: 'print-cards-qr-code' })

  await router.push('/share/print-cards/save-the-date')
  await screen.findByRole('link', { name: 'Save the Date', current: 'page' })
  // An unknown section still matches the route with :section, so the page itself has to say that
  // there is nothing.
  await router.push('/share/print-cards/other')
  await screen.findByText(/There is nothing here/)
  expect(screen.queryByRole('button', { name: /download/i })).toBeNull()
})

test('without an address and RSVP there are no codes, and the cards show none', async () => {
  const { opened } = await openTab('/qr-code', ({ user, guests }) => {
    user.path = null
    guests.settings.rsvp_form_enabled = false
  })
  screen.getByText(/RSVP is turned off\./)
  expect([button('Download Registry QR').disabled, button('Download RSVP QR').disabled]).toEqual([true, true])

  await userEvent.click(screen.getByRole('link', { name: 'Custom Registry Card' }))
  await userEvent.click(await screen.findByRole('radio', { name: 'Style 1' }))
  // The path is null here, and must not end up as a word in the address on the card.
  expect(document.body.textContent).not.toContain('null')
  await press('Download PDF')
  expect(opened()[0]).toMatch(/addQrCode=0$/)
})

test('a registry card is chosen and ordered, with or without its back', async () => {
  const { opened, id } = await openTab('/custom-registry-card', ({ user }) => (user.use_site = 0))
  expect(screen.getAllByText('wv.example/wedding/anaandben')).toHaveLength(6)
  // No style is chosen yet, so there is nothing to order.
  expect(button('Download PDF').disabled).toBe(true)
  await userEvent.click(screen.getByRole('radio', { name: 'Style 4' }))
  await press('Download PDF')
  screen.getByText(NOTE)
  await userEvent.click(screen.getByLabelText('Include QR code on the back'))
  await press('Download PDF')

  expect(screen.queryByText(NOTE)).toBeNull()
  // The code on the back is included at first, so the order before the click has addQrCode=1 and
  // the one after it has 0.
  expect(opened()).toEqual([1, 0].map((qr) => `get-registry-card-pdf?userId=${id}&style=4&addQrCode=${qr}`))
})

test('a save-the-date starts with the first photo and border, and follows the pickers', async () => {
  const { opened, id } = await openTab('/save-the-date', ({ detail }) => (detail.date = '2027-06-14'))
  expect(screen.getByRole('figure').textContent).toBe('#anaandben06.14.27')
  expect(previewed()).toEqual([`user_${id}_3_l.jpg`, 'frame_line.png'])
  await press('DOWNLOAD PDF')

  await press('Photo')
  await press('Stamp')
  expect(screen.queryByText('Add a Photo')).toBeNull()
  // The clicks run one by one, since a choice such as "Stamp 2" can be clicked only while its
  // picker is open.
  for (const name of ['Stamp 2', 'Border', 'Border 3', 'Photo', 'Photo 2', 'DOWNLOAD PDF']) await press(name)

  expect(previewed()).toEqual([`user_${id}_1_l.jpg`, 'frame_mount.png', 'stamp_script.png'])
  // The first border is previewed from the start but was not picked, so the first order sends null
  // for it. Photo 2 is the second in the couple's order 603, 601, 602, hence imageId=601.
  expect(opened()).toEqual([
    `get-pdf?userId=${id}&imageId=603&stampId=null&borderId=null&addQrCode=1`,
    `get-pdf?userId=${id}&imageId=601&stampId=2&borderId=3&addQrCode=1`,
  ])
})

test('a photo that was just added for the save-the-date is chosen', async () => {
  // The photo in the address wins over the first one, but only until another is picked.
  const { id } = await openTab('/save-the-date?photo=602')
  expect(previewed()[0]).toBe(`user_${id}_2_l.jpg`)
  for (const name of ['Photo', 'Photo 1']) await press(name)
  expect(previewed()[0]).toBe(`user_${id}_3_l.jpg`)
})

test('outside the US, guests cannot mistake the month of a save-the-date', async () => {
  // As 06.12.27 this date could be read as 6 December, so the month is written out.
  await openTab('/save-the-date', ({ detail }) => (detail.date = '2027-06-12'), 'GB')
  expect(screen.getByRole('figure').textContent).toBe('#anaandben12 June 2027')
})

test('without a photo there is no save-the-date to order', async () => {
  await openTab('/save-the-date', (couple) => (couple.images = []))
  // A placeholder takes the place of the photo, and the download stays disabled.
  expect(previewed()[0]).toBe('user_image_none.png')
  expect(button('DOWNLOAD PDF').disabled).toBe(true)
})
