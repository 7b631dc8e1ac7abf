import userEvent from '@testing-library/user-event'
import { fireEvent, render, screen, waitFor } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../../shell/app'
import { router } from '../../../shell/navigation/router'
import CoverCrop from './CoverCrop.vue'

function openCover() {
  const page = openClassicPage()
  const replaceHash = vi.spyOn(router, 'replaceHash').mockImplementation(() => undefined)
  const customcover = { id: 7, url: '/us.jpg', position: 50 }
  page.service.couple.classic.designselection.customcover = customcover
  App.userData.designselection = { ...App.userData.designselection, customcover }
  render(CoverCrop)
  return { ...page, replaceHash }
}

it.each([
  ['where it lay', 1200, 900, '50'],
  ['at the top, when it is no taller than its band', 4000, 600, '0'],
])('saves a cover %s', async (_, naturalWidth, naturalHeight, position) => {
  const { sent, replaceHash } = openCover()
  const image = document.querySelector('.whole img')!
  Object.defineProperties(image, {
    naturalWidth: { value: naturalWidth },
    naturalHeight: { value: naturalHeight },
  })
  await fireEvent.load(image)
  await userEvent.click(screen.getByRole('button', { name: 'Save' }))
  await waitFor(() => expect(replaceHash).toHaveBeenCalledWith('design'))
  expect(new URLSearchParams(sent('setcovercrop')[0]?.path.split('?')[1]).get('pos')).toBe(position)
  expect(App.userData.designselection.customcover?.position).toBe(Number(position))
})

it('leaves a cover alone that the partner has chosen meanwhile', async () => {
  const { service } = openCover()
  const newCover = { id: 8, url: '/new.jpg', position: 50 }
  service.couple.classic.designselection.customcover = newCover
  vi.stubGlobal('confirm', () => true)
  await userEvent.click(screen.getByRole('button', { name: 'Delete' }))
  await screen.findByText(/replaced or deleted meanwhile/)
  expect(service.couple.classic.designselection.customcover).toBe(newCover)
})
