import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../../shell/app'
import { router } from '../../../shell/navigation/router'
import { registrySections } from '../registrySections'
import RegistryItemsAdd from './RegistryItemsAdd.vue'
import RegistryItemsAddCustomSection from './RegistryItemsAddCustomSection.vue'
import RegistryItemsAddSection from './RegistryItemsAddSection.vue'

const replaceHash = vi.fn<typeof router.replaceHash>()
beforeEach(() => void vi.spyOn(router, 'replaceHash').mockImplementation(replaceHash.mockReset()))

const titles = () => App.userData.regitems.section_list.map(({ title }) => title)

it.each([
  ['settled', {}, ['Popular Gift Cards', 'Create Your Own Item', 'Add from Any Store', 'Section Titles']],
  ['pounds', {}, ['Create Your Own Item', 'Add from Any Store', 'Section Titles']],
  ['settled', { isES: true }, ['Create Your Own Item']],
] as const)('offers a couple (%s, %j) %j', (kind, userData, ways) => {
  openClassicPage(kind, { userData })
  render(RegistryItemsAdd)
  const [, ...buttons] = screen.getAllByRole('button').map(({ textContent }) => textContent?.trim())
  expect(buttons).toEqual(ways)
})

/** The list is loaded before and after each change. The second load fails, as do its four retries. */
function failingOnce() {
  let requests = 0
  const isFailing = () => ++requests > 1 && requests < 7
  return ({ url }: Request) =>
    url.includes('registry_items_data') && isFailing() ? new Response('', { status: 503 }) : undefined
}

it('creates a section once, although the reload after it failed', async () => {
  const { sent } = openClassicPage('settled', { answer: failingOnce() })
  render(RegistryItemsAddSection)
  const names = screen.getAllByRole('listitem').map(({ firstElementChild: name }) => name?.textContent)
  expect(names.slice(7)).toEqual([
    'More Gifts',
    'Adventures',
    'At the table',
    'For our home',
    'A title of your own',
  ])
  await userEvent.click(screen.getByRole('button', { name: 'Add: Charity' }))
  await screen.findByRole('alert')
  await userEvent.click(screen.getByRole('button', { name: 'Add: Charity' }))
  await screen.findByRole('button', { name: 'Added: Charity' })
  expect([sent('/users/registry/section').length, titles().at(-1)]).toEqual([1, 'Charity'])
})

it('creates a section again that was deleted after a failed reload', async () => {
  openClassicPage('settled', { answer: failingOnce() })
  await expect(registrySections.addSection('Spa')).rejects.toThrow()
  await registrySections.addSection('Books')
  const spa = App.userData.regitems.section_list.find(({ title }) => title === 'Spa')
  await registrySections.deleteSection(spa!.id)
  await registrySections.addSection('Spa')
  expect(titles().slice(-2)).toEqual(['Books', 'Spa'])
})

it('takes a section that the partner has just added for added', async () => {
  const { service, sent } = openClassicPage()
  const { item_sections } = service.couple.registry
  render(RegistryItemsAddSection)
  item_sections.push({ ...item_sections[0]!, id: 90, title: 'Charity' })
  await userEvent.click(screen.getByRole('button', { name: 'Add: Charity' }))
  await screen.findByRole('button', { name: 'Added: Charity' })
  expect(sent('/users/registry/section')).toEqual([])
})

it('adds a typed title, trimmed, unless it is empty', async () => {
  const { sent } = openClassicPage()
  render(RegistryItemsAddCustomSection)
  const field = screen.getByLabelText('Section title')
  await userEvent.type(field, '  {Enter}')
  expect(screen.getByText('Please enter a title.')).toBeTruthy()
  await userEvent.type(field, '<b>Pão & Vinho</b> {Enter}')
  await vi.waitFor(() => expect(replaceHash).toHaveBeenCalledExactlyOnceWith('edit/regitems/add/section'))
  expect([sent('/users/registry/section').length, titles().at(-1)]).toEqual([1, '<b>Pão & Vinho</b>'])
})
