/*
 * Tests the guest resources section: a long text and a list of links that fold open in the edit
 * dialog. Most tests prepare the stored section, work in the dialog and compare the request that
 * was sent or the data that the service holds. The guest test looks at the published page instead.
 */
import { fireEvent, screen } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { sectionOf } from '@service/records/website'
import { cancel, edit, press, section, showWebsite, type } from '@tests/support/areas/website'

const KEY = 'GUEST_RESOURCES'
const fields = (label: string) => screen.getAllByLabelText<HTMLInputElement>(label)
/**
 * getByRole throws if several buttons match, so this also checks that exactly one link is
 * unfolded.
 */
const unfolded = () =>
  screen.getByRole('button', { name: /Toggle Link/, expanded: true }).getAttribute('aria-label')

it('cuts a long text for guests, and opens nothing but web pages', async () => {
  const body = `${'a'.repeat(200)}z`
  const link = ['bus.example/?from=http', 'javascript:alert("http")'].map((url) => ({
    url,
    link_name: url,
    description: '',
  }))
  await showWebsite({
    as: 'guest',
    change: ({ website }) => (sectionOf(website, KEY).module_data = { body, link }),
  })
  section(KEY).getByRole('heading', { name: 'Resources For Guests' })
  expect(section(KEY).getByRole('link').getAttribute('href')).toBe('http://bus.example/?from=http')
  expect(screen.queryByText(body)).toBeNull()
  await press('More information...')
  screen.getByText(body)
})

it('expands the link that prevents the save, and keeps the stored title', async () => {
  const { sent } = await showWebsite({
    change: ({ website }) =>
      (sectionOf(website, KEY).draft_module_data!.link![0]!.url = 'www.café-shuttle.example'),
  })
  await edit(KEY)
  await press('Add Link')
  await press('Add Link')
  // The stored link and two new ones make three, at which point the dialog stops offering more.
  expect(screen.queryByText('Add Link')).toBeNull()
  // The second link now has an address but no name, while the third is complete, so the save must
  // stop at the second.
  await fireEvent.update(fields('Web Address')[1]!, 'https://bus.example')
  await fireEvent.update(fields('Name')[2]!, 'Map')
  await fireEvent.update(fields('Web Address')[2]!, 'https://map.example')
  await press('Save')
  expect(unfolded()).toBe('Toggle Link 2')
  screen.getByText('Please enter link name')

  await fireEvent.click(screen.getAllByRole('button', { name: 'Remove Link' })[1]!)
  // One character more than the text may have; the button has to be disabled before anything is
  // sent.
  await type('Long Text', 'a'.repeat(5001))
  expect(screen.getByRole('button', { name: 'Save' })).toHaveProperty('disabled', true)
  await type('Long Text', 'Bring a jacket.')
  await press('Save')
  await screen.findByText('Guest Resource changes saved')
  const link = [
    { link_name: 'Book the shuttle', url: 'www.café-shuttle.example' },
    { link_name: 'Map', url: 'https://map.example' },
  ]
  // The title was not edited here. It has to be sent along, or the save would lose it.
  expect(sent('/site-modules/')).toMatchObject([
    { draft_module_data: { name: 'Guest Resources', title: 'Good to know', body: 'Bring a jacket.', link } },
  ])
})

it('saves a text alone, without the empty link that the dialog offers', async () => {
  const { sent } = await showWebsite({
    change: ({ website }) => (sectionOf(website, KEY).draft_module_data = {}),
  })
  await edit(KEY)
  await type('Long Text', 'Bring a jacket.')
  await press('Save')
  await screen.findByText('Guest Resource changes saved')
  // The dialog shows an empty link to fill in, but toEqual accepts no link field in the request.
  expect(sent('/site-modules/')).toEqual([
    { draft_module_data: { name: 'Guest Resources', body: 'Bring a jacket.' } },
  ])
})

it('discards cancelled links', async () => {
  await showWebsite()
  await edit(KEY)
  await type('Name', 'Changed')
  await press('Add Link')
  await cancel()
  await edit(KEY)
  expect(fields('Name').map(({ value }) => value)).toEqual(['Book the shuttle'])
  // Reopening starts from the stored data, with the first link unfolded again.
  expect(unfolded()).toBe('Toggle Link 1')
})

it('keeps a link that is stored alone instead of in a list', async () => {
  const only = { link_name: 'Bus', url: 'bus.example', description: '' }
  const { service } = await showWebsite({
    change: ({ website }) => Object.assign(sectionOf(website, KEY).draft_module_data!, { link: only }),
  })
  const stored = () => sectionOf(service.couple.website, KEY).draft_module_data?.link
  section(KEY).getByRole('link', { name: 'Bus' })
  await edit(KEY)
  await type('Long Text', 'Bring a jacket.')
  await press('Save')
  await screen.findByText('Guest Resource changes saved')
  // Saving another field leaves the single object as it was stored. The list form appears once the
  // link itself is edited.
  expect(stored()).toEqual(only)
  await edit(KEY)
  await type('Name', 'Shuttle')
  await press('Save')
  await screen.findByText('Guest Resource changes saved')
  expect(stored()).toEqual([{ ...only, link_name: 'Shuttle' }])
})
