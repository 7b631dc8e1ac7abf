import userEvent from '@testing-library/user-event'
import { render, screen, within } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import ItemImageSelector from './ItemImageSelector.vue'

const picture = (id: number, keywords: string) => ({ id, thumburl: `/${id}.jpg`, keywords })
const registryItemImages = {
  Beach: [picture(1, 'Sailing BOAT'), picture(2, 'Sun "up"')],
  Trips: [picture(1, 'Sailing BOAT'), picture(3, 'Boat hire')],
}
const uploads =
  '<itemimages><uploaded><itemimage id="9001" url="/mine.jpg"/></uploaded><itemimage id="7"/></itemimages>'
const isVisible = (element: HTMLElement) => element.style.display !== 'none'

const shown = () =>
  [...document.querySelectorAll<HTMLElement>('.pictures > *')]
    .filter(isVisible)
    .map((entry) => entry.title || entry.textContent.trim())

it('finds pictures by category and keyword, each once, and never hides the couple’s own', async () => {
  openClassicPage('settled', { userData: { registryItemImages }, answer: () => new Response(uploads) })
  const { emitted } = render(ItemImageSelector, { props: { imageId: 9001 } })
  const own = await screen.findByRole('button', { name: 'Your pictures: 1' })
  const always = ['Your pictures', 'Upload', own.title]
  const search = screen.getByLabelText('Search pictures')
  expect(own.ariaPressed ?? own.getAttribute('aria-pressed')).toBe('true')
  expect(shown()).toEqual([
    ...always,
    'Beach',
    'Sailing BOAT',
    'Sun "up"',
    'Trips',
    'Sailing BOAT',
    'Boat hire',
  ])

  await userEvent.type(search, ' Boat ')
  expect(shown()).toEqual([...always, 'Search results', 'Sailing BOAT', 'Boat hire'])
  await userEvent.selectOptions(screen.getByLabelText('Category'), 'Trips')
  expect(shown()).toEqual([...always, 'Search results', 'Sailing BOAT', 'Boat hire'])
  await userEvent.click(screen.getByRole('button', { name: 'Clear the search' }))
  expect(shown()).toEqual([...always, 'Trips', 'Sailing BOAT', 'Boat hire'])
  await userEvent.type(search, '"')
  expect(shown()).toEqual([...always, 'Search results', 'No picture matches your search.'])

  await userEvent.click(own)
  expect(emitted('pick')).toEqual([[9001]])
})

it('offers the upload and another try when the server’s pictures do not come', async () => {
  let isDown = true
  openClassicPage('settled', {
    // Some servers send the field, but empty.
    userData: { registryItemImages: [] as never },
    answer: () => (isDown ? new Response('', { status: 500 }) : undefined),
  })
  const { emitted } = render(ItemImageSelector, { props: { imageId: 0 } })
  const note = await screen.findByRole('alert')
  await userEvent.click(screen.getByRole('button', { name: 'Upload' }))
  expect(emitted('upload')).toHaveLength(1)
  isDown = false
  await userEvent.click(within(note).getByRole('button', { name: 'Reload' }))
  await screen.findByRole('heading', { name: 'Beach & Water' })
})
