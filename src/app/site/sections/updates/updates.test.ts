/*
 * Checks the updates section on the rendered website, for guests and for the couple. Each test
 * shapes the data or the replies through `showWebsite` and then acts on the page as a user would.
 */
import { screen } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { edit, press, section, showWebsite, type } from '@tests/support/areas/website'

// Pins the limit from both sides: 199 characters are shown in full at once, while 200 wait behind
// "more". With both expanded, the section has no button left.
it('opens a text of 200 characters, and a third comment, on request', async () => {
  const [long, short] = ['a'.repeat(200), 'b'.repeat(199)]
  await showWebsite({
    as: 'guest',
    change({ websiteExtras: { bridge_thread: threads } }) {
      threads[0]!.message = long
      threads[1]!.message = short
    },
  })
  await screen.findByText(short)
  expect([screen.queryByText(long), screen.queryByText(/no room for an accordion/)]).toEqual([null, null])
  await press('more')
  await press('View all 3 comments')
  screen.getByText(long)
  screen.getByText(/no room for an accordion/)
  expect(section('UPDATES').queryByRole('button')).toBeNull()
})

it('is absent for guests without an update', async () => {
  await showWebsite({ as: 'guest', change: ({ websiteExtras }) => (websiteExtras.bridge_thread = []) })
  expect(document.getElementById('module_updates')).toBeNull()
})

// A failed load must not pass for an empty list. While the request gets a 404, only the error is
// shown; after "Reload" succeeds, the invitation to post appears.
it('asks the couple for an update only once it is known that there is none', async () => {
  let isDown = true
  await showWebsite({
    couple: 'new',
    answer: ({ url }) =>
      isDown && url.includes('bridge_thread') ? new Response('', { status: 404 }) : undefined,
  })
  await section('UPDATES').findByText('There was an error loading!')
  expect(screen.queryByText('Post an update')).toBeNull()
  isDown = false
  await press('Reload')
  expect((await screen.findByText('Post an update')).getAttribute('href')).toContain('share/updates')
})

// The request must carry both values: the new title and the unchanged name "Updates".
it('saves the title beside the name for the menu', async () => {
  const { sent } = await showWebsite()
  await edit('UPDATES')
  await type('Title:', 'Postcards')
  await press('Save')
  await section('UPDATES').findByRole('heading', { name: 'Postcards' })
  expect(sent('/site-modules/')).toEqual([{ draft_module_data: { name: 'Updates', title: 'Postcards' } }])
})
