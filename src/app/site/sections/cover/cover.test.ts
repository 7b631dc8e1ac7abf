/*
 * Checks the website's cover: the slides guests see, and the dialog in which the couple edits
 * title, photo, crop and layout. A photo is uploaded after the dialog has closed, so the couple
 * can open it again while the upload is still running. Many tests therefore hold, fail or lose the
 * request to /site-images and check that neither the photo nor a title gets lost, and that later
 * changes win. Results are read from the draft in the local service, not just from the page.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/vue'
import { afterEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import type { Couple } from '@service/records/couple'
import { sectionOf } from '@service/records/website'
import { fieldsIn, holding, loadPhoto, measurePictures, pick } from '@tests/support/areas/photos'
import { edit, section, showWebsite } from '@tests/support/areas/website'
import type { CoverModuleData } from '@/shell/records/site'

const FAILED = 'Sorry, there was an error. Please try again.'

/**
 * Dialogs can lie on top of each other, such as the crop over the editor, and the last one is on
 * top.
 */
const buttons = (name: string) =>
  within(screen.getAllByRole('dialog').at(-1)!).getAllByRole<HTMLButtonElement>('button', { name })
const press = (name: string) => fireEvent.click(buttons(name)[0]!)
const title = () => screen.getByLabelText<HTMLInputElement>('Title')
const draftOf = ({ website }: Couple) => sectionOf(website, 'COVER').draft_module_data!
/**
 * Fills the published and the draft data alike, so the same setup works for guests and for the
 * couple.
 */
const covered =
  (fields: CoverModuleData) =>
  ({ website }: Couple) => {
    const cover = sectionOf(website, 'COVER')
    for (const side of [cover.module_data!, cover.draft_module_data!]) Object.assign(side, fields)
  }
/** The couple's three photos: 603, 601 and 602. */
const threeSlides = covered({ use_slideshow: true })

/**
 * Returns once the dialog has closed, which does not mean that the photo is stored; tests that
 * need this have to wait for it.
 */
async function changePhoto(message: string) {
  await edit('COVER')
  await fireEvent.update(title(), message)
  await press('Change Photo')
  await loadPhoto()
  await press('Save')
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
}

afterEach(() => void vi.useRealTimers())

it('shows guests one slide after the other, each fetched while the one before it shows', async () => {
  await showWebsite({
    as: 'guest',
    change(couple) {
      threeSlides(couple)
      // Only intervals are faked, so that the loading of the page, which needs other timers, goes
      // on as usual.
      vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
    },
  })
  const seen = []
  for (let turn = 0; turn < 4; turn++) {
    const name = document.querySelector<HTMLImageElement>('.slide.active img')!.src.split('/').pop()
    // Pictures in the page are counted too, as a slide gets its picture only shortly before its
    // turn.
    seen.push(`${name} of ${document.querySelectorAll('.slide img').length}`)
    vi.advanceTimersByTime(4600)
    await nextTick()
  }
  // At first the page holds two pictures, the one shown and the next; after one turn it holds all
  // three. The fourth turn is back at the first slide, photo 3.
  expect(seen).toEqual([3, 1, 2, 3].map((number, turn) => `user_4711_${number}_x.jpg of ${turn ? 3 : 2}`))
  expect(section('COVER').queryByRole('button')).toBeNull()
})

it('shows how far a stored title exceeds the limit until it is shortened, and does not let it grow', async () => {
  const { service } = await showWebsite({
    change: covered({ message: 'a'.repeat(250), using_converted_image: 1 }),
  })
  await fireEvent.click(section('COVER').getByRole('button', { name: 'Upload' }))
  screen.getByText('Characters used: 250 / 200')
  // The limit is 200, but the stored title has 250 characters. Up to that length it can be saved,
  // even with -50 characters left; 251 would make it longer than before and is refused.
  for (const [length, isRefused] of [
    [200, false],
    [250, false],
    [251, true],
  ] as const) {
    await fireEvent.update(title(), 'a'.repeat(length))
    screen.getByText(`Characters left: ${200 - length}`)
    expect(buttons('Save')[0]!.disabled).toBe(isRefused)
  }
  await fireEvent.update(title(), '<b>Us</b>')
  await press('Save')
  await screen.findByText('Cover changes saved')
  section('COVER').getByRole('heading', { name: '<b>Us</b>' })
  // Only the title was changed, so the photo keeps its id 501.
  expect(draftOf(service.couple)).toMatchObject({ message: '<b>Us</b>', module_image_id: 501 })
  expect(screen.queryByText(/converted your existing image/)).toBeNull()
})

it('sends the crop, and the old id with a new file after a cancelled re-crop', async () => {
  const { requests } = await showWebsite()
  measurePictures()
  await edit('COVER')
  await press('Edit photo')
  await screen.findByRole('application')
  // This drops the crop of the old photo that was just begun; nothing of it may reach the request
  // below.
  await press('Use another photo')
  // One byte more than 5 MB.
  await pick(new File([new Uint8Array(5_000_001)], 'huge.jpg'))
  screen.getByText('Please upload an image under 5MB.')
  expect(buttons('Save')[0]!.disabled).toBe(true)

  await loadPhoto()
  await fireEvent.update(screen.getByLabelText('Opacity'), '0')
  await press('Save')
  await screen.findByText('Cover changes saved')
  const { body } = requests.find(({ path }) => path.endsWith('/site-images'))!
  expect(body).toContain('name="image"')
  // The offset is the crop's top edge divided by its height: 132 / (768 - 132) = 0.2075. The
  // image_id is still that of the old photo although a new file is sent, and an opacity of 0 is
  // sent as a value, not left out.
  expect(fieldsIn(body)).toEqual({
    scale_factor: '1',
    offset_x_fraction: '0',
    offset_y_fraction: expect.stringMatching(/^0\.2075/),
    check_premade: 'false',
    coverImg: 'null',
    profile: 'false',
    image_id: '501',
    top_left_x: '0',
    top_left_y: '132',
    bottom_right_x: '1200',
    bottom_right_y: '768',
    opacity: '0',
    module_key: 'COVER',
    change_view: 'true',
    overlay_text: 'Ana & Ben',
  })
})

it('keeps the later of two photos, and holds a change of layout back until both are stored', async () => {
  // Uploads wait here until release is called, so both photos are under way at the same time.
  const upload = holding('site-images')
  const { service, sent } = await showWebsite({ answer: upload.answer })
  await changePhoto('First')
  await section('COVER').findByText('Saving your photo')
  await changePhoto('Second')
  await edit('COVER')
  // The editor starts from the title that is still being saved, not from the stored one.
  expect(title().value).toBe('Second')
  await press('Cover photo with text')
  await press('Cover photo with profile')
  // A layout sent now could overtake the photos, so it has to wait.
  expect(sent('/site-modules/')).toEqual([])

  upload.release()
  await waitFor(() => expect(draftOf(service.couple).use_slideshow).toBe(true))
  // The uploads get the ids 601 and 602, so 602 is the second photo.
  expect(draftOf(service.couple)).toMatchObject({ message: 'Second', module_image_id: 602 })
  // Two layouts were clicked while the photos were under way, but just one request follows.
  expect(sent('/site-modules/')).toHaveLength(1)
  screen.getByRole('dialog', { name: 'Edit Cover' })
})

it('has saved a photo whose response got lost, and its title', async () => {
  const { service, connection } = await showWebsite()
  // The service stores the photo, but its response never arrives, so the page has to find out by
  // itself that the save worked.
  connection.losesChanges = '/site-images'
  await changePhoto('Typed')
  await screen.findByText('Cover changes saved')
  section('COVER').getByRole('heading', { name: 'Typed' })
  expect(draftOf(service.couple)).toMatchObject({ message: 'Typed', module_image_id: 601 })
})

it('offers a photo and its title again if they could not be saved, and then replaces only what was seen', async () => {
  let isDown = true
  const { service } = await showWebsite({
    // An answer without the expected data counts as a failure.
    answer: ({ url }) => (isDown && url.endsWith('/site-images') ? Response.json({}) : undefined),
  })
  await changePhoto('Typed')
  await screen.findByText(FAILED)
  // The page returns to the stored title, as the typed one was not saved.
  section('COVER').getByRole('heading', { name: 'Ana & Ben' })
  isDown = false
  Object.assign(draftOf(service.couple), { message: 'By the partner' })

  await edit('COVER')
  expect(screen.queryByText(FAILED)).toBeNull()
  // Declining the question keeps the dialog open with the unsaved photo and title.
  vi.stubGlobal('confirm', () => false)
  await press('Close')
  // The partner's title is newer than the one this editor started from, so the first save only
  // warns. By the second save the couple has been told, and it goes through.
  await press('Save')
  await screen.findByText(/changed in the meantime/)
  expect([title().value, draftOf(service.couple).message]).toEqual(['Typed', 'By the partner'])
  await press('Save')
  await screen.findByText('Cover changes saved')
  expect(draftOf(service.couple)).toMatchObject({ message: 'Typed', module_image_id: 601 })
})

it('offers a photo again that fails while a later title is being saved', async () => {
  const upload = holding('/site-images')
  const { service } = await showWebsite({ answer: upload.answer })
  await changePhoto('Typed')
  await edit('COVER')
  await fireEvent.update(title(), 'Later')
  await press('Save')
  // The upload fails while the request for the later title is still running.
  upload.fail()
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
  screen.getByText(FAILED)
  expect(draftOf(service.couple).message).toBe('Later')
  await edit('COVER')
  // The failed photo is back in its crop, ready to be saved again, although the later title was
  // stored without it.
  await screen.findByRole('application')
})

it('shows an error if a ready-made cover cannot be loaded', async () => {
  await showWebsite()
  await edit('COVER')
  await press('Choose cover photo')
  await fireEvent.click(await screen.findByRole('radio', { name: 'Cover photo 2' }))
  await press('Select')
  await screen.findByText(FAILED)
  // There is no picture to store, so saving stays disabled.
  expect(buttons('Save')[0]!.disabled).toBe(true)
})

it('asks before a slide goes, and returns from its crop to the list', async () => {
  const { service, sent } = await showWebsite({ change: threeSlides })
  measurePictures()
  await edit('COVER')
  await press('Edit slideshow')
  await screen.findByText('Slide 3')
  await press('Edit slide image')
  await screen.findByRole('application')
  // Closes just the crop; the list of slides beneath it has to be there again.
  await press('Close')
  await screen.findByText('Slide 3')
  await press('Remove slide image')
  await press('Cancel')
  // Nothing may be sent before the deletion is confirmed.
  expect(sent('/site-modules/')).toEqual([])
  await press('Remove slide image')
  await press('Delete')
  await screen.findByText('Edit Slide Show changes saved')
  // Among buttons of the same name press takes the first, so it was the first slide, 603, that
  // went.
  expect(service.couple.images.map(({ id }) => id)).toEqual([601, 602])
})
