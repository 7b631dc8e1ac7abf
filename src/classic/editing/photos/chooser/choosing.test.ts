/*
 * Tests the path of a photo from the chooser to the crop screen, with the router's state written
 * by hand and its navigation recorded in goneTo. The chooser tests follow a file from the input
 * through the upload to the next hash, including refused files, failed uploads and lost responses.
 * The crop tests fix the measurements of the page, so that the fields sent can be worked out from
 * them. Changing the simulated couple between opening a screen and saving plays the part of the
 * partner.
 */
import userEvent from '@testing-library/user-event'
import { fireEvent, render, screen, waitFor } from '@testing-library/vue'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { photoFile } from '@tests/support/areas/photos'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../../shell/app'
import { router } from '../../../shell/navigation/router'
import { flash } from '../../../shell/navigation/wayBack'
import { drafts } from '../../../shell/sharing/drafts'
import PhotosAddChooseSource from './PhotosAddChooseSource.vue'
import SlideshowCrop from '../crop/SlideshowCrop.vue'

/**
 * Shared by gotoHash and replaceHash, so the tests see where a screen leads but not which of the
 * two was used.
 */
const goneTo = vi.fn<(hash: string) => true>(() => true)

/** Opens a hash. `known` is the number of its segments that the screen table contains. */
function at(hash: string, known = hash.split('/').length): void {
  // For 'edit/regitems/edit/add_image/77' with 4 known segments, recognizedPath becomes
  // 'edit/regitems/edit/add_image' and argument '77'. Without a second parameter the whole hash is
  // recognized and argument is empty.
  const segments = hash.split('/')
  Object.assign(router, {
    hash,
    hashList: segments,
    recognizedPath: segments.slice(0, known).join('/'),
    argument: segments.slice(known).join('/'),
  })
}

beforeEach(() => {
  // The mock lives as long as the module, so calls from an earlier test would otherwise count in
  // the next one.
  goneTo.mockClear()
  vi.spyOn(router, 'gotoHash').mockImplementation(goneTo)
  vi.spyOn(router, 'replaceHash').mockImplementation((hash) => void goneTo(hash))
  vi.stubGlobal('alert', vi.fn())
})

describe('the chooser', () => {
  async function choose(file: File): Promise<void> {
    const input = document.querySelector('input[type=file]')!
    // A plain array cannot be assigned to the files of an input, so the property is redefined. It
    // stays configurable because some tests choose twice with the same input.
    Object.defineProperty(input, 'files', { value: [file], configurable: true })
    await fireEvent(input, new Event('change'))
  }

  // The columns are the chooser's hash, its number of known segments, the hash behind Back and the
  // hash after the upload. A pattern is used where the new photo's id is part of that hash.
  it.each([
    ['edit/photos/add', 3, 'edit/photos', /^edit\/photos\/edit\/\d+$/],
    ['design/add_cover', 2, 'design', 'design/edit_image'],
    [
      'edit/regitems/add/custom/add_image',
      5,
      'edit/regitems/add/custom/select',
      'edit/regitems/add/custom/edit_image',
    ],
    [
      'edit/regitems/edit/add_image/77',
      4,
      'edit/regitems/edit/77/select',
      'edit/regitems/edit/edit_image/77',
    ],
    ['share/print/add_for_meme', 3, 'share/print/save-the-date', /^share\/print\/edit_image\/\d+$/],
    ['setup/setup_photo', 2, 'setup', 'setup/setup_photo/edit'],
    ['gifts/notes/compose/message_image', 4, 'gifts/notes/email/5', 'gifts/notes/email/5'],
    ['share/updates/new/update_picture', 4, 'share/updates/new', 'share/updates/new'],
  ])('leads from %s back and on', async (hash, known, back, next) => {
    openClassicPage()
    // The composer's hash comes from this draft, so the message row returns to
    // 'gifts/notes/email/5' both ways. Without a draft it would be 'share/compose'.
    drafts.message = { forHash: 'gifts/notes/email/5', emailRecipientList: [] }
    at(hash, known)
    render(PhotosAddChooseSource)
    await userEvent.click(screen.getByRole('button', { name: 'Back' }))
    expect(goneTo).toHaveBeenLastCalledWith(back)
    await choose(await photoFile())
    // The first call came from Back. The chooser is still rendered after it because navigation is
    // mocked, so the upload adds the second.
    await waitFor(() => expect(goneTo).toHaveBeenCalledTimes(2))
    expect(goneTo).toHaveBeenLastCalledWith(typeof next === 'string' ? next : expect.stringMatching(next))
    if (hash.startsWith('gifts')) expect(drafts.message.imageUrl).toMatch(/\.jpg$/)
  })

  // The first two files are tiny and fail by their names. The third has a valid ending after two
  // dots and is exactly 5 * 1024 * 1024 bytes, which shows that the limit itself is already too
  // much.
  it.each([
    ['photo', 5, 'Please choose a JPG, PNG or GIF picture.'],
    ['clip.mp4', 5, 'Please choose a JPG, PNG or GIF picture.'],
    ['a.b.png', 5_242_880, 'Please choose a picture of less than 5 MB.'],
  ])('sends no %s of %i bytes', async (name, size, message) => {
    const { sent } = openClassicPage()
    at('edit/photos/add')
    render(PhotosAddChooseSource)
    await choose(new File([new Uint8Array(size)], name))
    expect(alert).toHaveBeenCalledWith(message)
    expect(sent('upload')).toEqual([])
  })

  it('shows an earlier error message once, and the formats for a picture that cannot be read', async () => {
    openClassicPage()
    flash.AddImageError = 'No photos from there.'
    at('share/updates/new/update_picture')
    const first = render(PhotosAddChooseSource)
    screen.getByText('No photos from there.')
    // The name ends in .jpg but the content is text, so the error arises from reading the picture
    // and not from its name.
    await choose(new File(['Dear diary'], 'us.jpg'))
    await screen.findByText('Please choose a JPG, PNG or GIF picture.')
    // The first chooser has to go, or its message would still be in the document when the second
    // one is checked.
    first.unmount()

    at('edit/photos/add')
    render(PhotosAddChooseSource)
    expect(screen.queryByText('Please choose a JPG, PNG or GIF picture.')).toBeNull()
    await choose(new File(['Dear diary'], 'us.jpg'))
    await screen.findByText('Please choose a JPG, PNG or GIF picture.')
    expect(goneTo).not.toHaveBeenCalled()
  })

  it.each([
    ['edit/photos/add', 'photoupload'],
    ['design/add_cover', 'coverupload'],
  ])('does not take the partner’s new picture for an upload that has failed: %s', async (hash, path) => {
    const { service } = openClassicPage('settled', {
      answer: ({ url }) => (url.includes(path) ? new Response('', { status: 503 }) : undefined),
    })
    const { couple } = service
    const customcover = { id: 70, url: '/new.jpg', position: 50 }
    // Both a new slide and a new cover appear on the server, so either row could mistake the
    // partner's picture for its own failed upload.
    couple.images = [...couple.images, { ...couple.images[0]!, id: 640 }]
    couple.classic.designselection = { ...couple.classic.designselection, customcover }
    at(hash)
    render(PhotosAddChooseSource)
    await choose(await photoFile())
    await screen.findByText('Sorry, there was an error. Please try again.')
    expect(goneTo).not.toHaveBeenCalled()
  })

  it('finds the photo whose upload was made although the response got lost, and adds it once', async () => {
    let isLost = true
    const { service } = openClassicPage('settled', {
      async answer(request) {
        if (!request.url.includes('photoupload') || !isLost) return undefined
        // Cleared before the request is passed on, so just one upload is carried out and then
        // answered with a 504.
        isLost = false
        await service.fetch(request)
        return new Response('', { status: 504 })
      },
    })
    at('edit/photos/add')
    render(PhotosAddChooseSource)
    await choose(await photoFile())
    await waitFor(() =>
      expect(goneTo).toHaveBeenCalledWith(`edit/photos/edit/${service.couple.images[3]?.id}`),
    )
    // Three photos were there before, so 4 means one addition; a repeated upload would make it 5.
    expect(service.couple.images).toHaveLength(4)
  })

  it('adds a photo once that is chosen again after an unknown outcome, although it has a new date', async () => {
    const { service, connection } = openClassicPage()
    at('edit/photos/add')
    render(PhotosAddChooseSource)
    const photo = await photoFile()
    connection.breaks = true
    await choose(photo)
    await screen.findByText(/could not confirm/)
    Object.assign(connection, { breaks: false, losesChanges: false, losesLoads: false })
    // Content, name and type are the same and the date is five seconds later, so the earlier
    // upload has to be recognized without relying on the date.
    await choose(
      new File([photo], photo.name, { type: photo.type, lastModified: photo.lastModified + 5_000 }),
    )
    await waitFor(() => expect(goneTo).toHaveBeenCalled())
    expect(service.couple.images).toHaveLength(4)
  })
})

describe('the crop of a slide', () => {
  async function openCrop(hash: string, answer?: Parameters<typeof openClassicPage>[1]) {
    const page = openClassicPage('settled', answer)
    at(hash)
    vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(360)
    // A regular function is needed here, because the result depends on the element in `this`. The
    // box spans 20 to 340 across a picture 360 wide.
    vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockImplementation(function (this: HTMLElement) {
      return this.classList.contains('box') ? new DOMRect(20, 50, 320, 213) : new DOMRect(0, 0, 360, 450)
    })
    render(SlideshowCrop)
    const save = screen.getByRole<HTMLButtonElement>('button', { name: 'Save' })
    expect(save.disabled).toBe(true)
    const image = document.querySelector('.whole img')!
    // The natural size has to be in place before the load event is fired, after which the tests
    // can use Save.
    Object.defineProperties(image, { naturalWidth: { value: 1200 }, naturalHeight: { value: 800 } })
    await fireEvent.load(image)
    return { ...page, save }
  }

  it('sends the position of the box on the displayed picture, and selects the photo for sharing', async () => {
    const { sent, save } = await openCrop('share/social/edit_image/603')
    await userEvent.click(save)
    await waitFor(() => expect(goneTo).toHaveBeenCalledWith('share/social'))
    const fields = Object.fromEntries(new URLSearchParams(sent('editphoto')[0]?.body))
    // The offset is the box's left edge minus the picture's, 20 - 0 = 20, and the widths are the
    // mocked 360 and 320.
    expect(fields).toMatchObject({ operation: 'crop', editphoto: '603', orderid: '1', zoom_width: '360', crop_width: '320', crop_x_offset: '20' }) // prettier-ignore
    expect(App.userData.meme.intention.photo).toBe(App.userData.slideshowPhotos[0]?.id)
  })

  it('puts the photo on the card, also if the server keeps its id', async () => {
    const { save } = await openCrop('share/print/edit_image/603', {
      answer: ({ url }) =>
        url.includes('editphoto')
          ? Response.json(App.userData.slideshowPhotos.map((photo) => ({ ...photo, urlImageId: 'new' })))
          : undefined,
    })
    await userEvent.click(save)
    await waitFor(() => expect(goneTo).toHaveBeenCalledWith('share/print/save-the-date/603'))
  })

  it('crops the photo in the place to which the partner has just moved it', async () => {
    const { sent, save, service } = await openCrop('edit/photos/edit/603')
    // Photo 603 moves from the first place to the last after the screen has opened, so the
    // expected orderid equals the number of photos. A place remembered from opening would send 1.
    service.couple.images.reverse()
    await userEvent.click(save)
    await waitFor(() => expect(goneTo).toHaveBeenCalledWith('edit/photos'))
    const { length } = service.couple.images
    expect(new URLSearchParams(sent('editphoto')[0]?.body).get('orderid')).toBe(String(length))
  })

  it('says that the partner has replaced the photo, and sends nothing', async () => {
    const { sent, save, service } = await openCrop('edit/photos/edit/603')
    // Drops the first photo, which is 603, while its crop screen is still open.
    service.couple.images = service.couple.images.slice(1)
    await userEvent.click(save)
    await screen.findByText(/replaced or deleted meanwhile/)
    expect(sent('editphoto')).toEqual([])
  })

  it('stays after a failure, and moves no other screen once it is closed', async () => {
    const { save } = await openCrop('edit/photos/edit/603', {
      answer: ({ url }) => (url.includes('editphoto') ? new Response('', { status: 422 }) : undefined),
    })
    await userEvent.click(save)
    await screen.findByRole('alert')
    expect([goneTo.mock.calls, save.disabled]).toEqual([[], false])
  })

  it('does not call the photo deleted if the couple has already gone on when the screen opens', () => {
    openClassicPage()
    at('edit/photos/edit/603')
    // Only the hash changes; the other router fields still describe the crop screen, as if the
    // couple had left just before it was rendered.
    router.hash = 'edit/greeting'
    render(SlideshowCrop)
    expect(screen.getByRole('button', { name: 'Save' })).toBeTruthy()
    expect(goneTo).not.toHaveBeenCalled()
  })

  it.each([
    ['edit/photos/edit/1', 'edit/photos'],
    ['setup/setup_photo/edit', 'setup'],
  ])('leaves %s when there is no such photo', (hash, back) => {
    openClassicPage('new')
    at(hash)
    render(SlideshowCrop)
    expect(goneTo).toHaveBeenCalledWith(back)
  })
})
