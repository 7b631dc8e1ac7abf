import userEvent from '@testing-library/user-event'
import { fireEvent, render, screen, waitFor } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../../shell/app'
import Photos from './Photos.vue'

it('deletes a photo when that is confirmed, and again after a failure; one photo makes no slideshow', async () => {
  let fails = true
  const { service, sent } = openClassicPage('settled', {
    answer: ({ url }) => (fails && url.includes('editphoto') ? new Response('', { status: 422 }) : undefined),
  })
  service.couple.images.pop()
  App.userData.slideshowPhotos.pop()
  render(Photos)
  const press = () =>
    fireEvent.keyDown(screen.getByRole('button', { name: 'Move photo 1' }), { key: 'Delete' })

  vi.stubGlobal('confirm', () => false)
  await press()
  expect([screen.getAllByRole('link', { name: /^Photo/ }).length, sent('editphoto')]).toEqual([2, []])
  screen.getByRole('link', { name: 'Preview Slideshow' })

  vi.stubGlobal('confirm', () => true)
  await press()
  await screen.findByRole('button', { name: 'Preview Slideshow' })
  const retry = await screen.findByRole('button', { name: 'Retry' })
  fails = false
  await userEvent.click(retry)
  await waitFor(() => expect(App.userData.slideshowPhotos.map(({ id }) => id)).toEqual([601]))
  expect(sent('editphoto').map(({ body }) => body)).toEqual([
    'editphoto=603&operation=delete&expectResponse=true',
    'editphoto=603&operation=delete&expectResponse=true',
  ])
})

it('deletes a photo that the partner crops while the question is open', async () => {
  const { service, sent } = openClassicPage()
  render(Photos)
  vi.stubGlobal('confirm', () => {
    const [first, ...others] = App.userData.slideshowPhotos
    App.userData.slideshowPhotos = [{ ...first!, id: 610 }, ...others]
    return true
  })
  await fireEvent.keyDown(screen.getByRole('button', { name: 'Move photo 1' }), { key: 'Delete' })
  await waitFor(() => expect(sent('editphoto')).toHaveLength(1))
  await waitFor(() => expect(screen.getAllByRole('link', { name: /^Photo/ })).toHaveLength(2))
  expect(service.couple.images.map(({ id }) => id)).toEqual([601, 602])
})

it('sends the new order, each id by itself', async () => {
  const { service, sent } = openClassicPage()
  render(Photos)
  await fireEvent.keyDown(screen.getByRole('button', { name: 'Move photo 1' }), { key: 'ArrowRight' })
  await waitFor(() => expect(service.couple.images.map(({ id }) => id)).toEqual([601, 603, 602]))
  expect(new URLSearchParams(sent('editphoto')[0]?.body).getAll('editphoto[]')).toEqual(['601', '603', '602'])
})

it('shows a photo under its new id when a cut ends late, and keeps what was sorted meanwhile', async () => {
  let endSorting = () => {}
  const sorting = new Promise<void>((resolve) => (endSorting = resolve))
  const { service } = openClassicPage('settled', {
    async answer() {
      await sorting
      return undefined
    },
  })
  const shown = () => screen.getAllByRole('link', { name: /^Photo/ }).map((link) => link.getAttribute('href'))
  render(Photos)
  await fireEvent.keyDown(screen.getByRole('button', { name: 'Move photo 1' }), { key: 'ArrowRight' })
  const sorted = ['#edit/photos/edit/601', '#edit/photos/edit/603', '#edit/photos/edit/602']
  const [first, ...others] = App.userData.slideshowPhotos
  App.userData.slideshowPhotos = [{ ...first!, id: 610 }, ...others]
  await Promise.resolve()
  expect(shown()).toEqual(sorted)
  service.couple.images[0]!.id = 610
  endSorting()
  await waitFor(() => expect(shown()).toContain('#edit/photos/edit/610'))
})
