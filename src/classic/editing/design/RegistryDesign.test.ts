/*
 * Tests the design editor from click to stored record: a choice is made on the screen, and the
 * checks then look at the preview's classes, the requests that were sent and the record. An
 * optional answer function replaces single replies, which is how the failures are produced, and
 * where it returns undefined the usual reply stands. Saving goes on after a click, so a test waits
 * with settled before it reads the final state.
 */
import { render, screen } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { openClassicPage } from '@tests/support/classicPage'
import * as pages from '@/shell/pages'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { convertToWebsite } from './convertToWebsite'
import RegistryDesign from './RegistryDesign.vue'

type Answer = NonNullable<Parameters<typeof openClassicPage>[1]>['answer']

async function openEditor(answer?: Answer) {
  const page = openClassicPage('classic', { answer })
  const view = render(RegistryDesign, { global: { stubs: { ConversionTile: true } } })
  // The pencils are added to the drawn page, so the first one shows that the preview is ready for
  // clicks.
  await vi.waitFor(() => expect(document.querySelector('.edit_link')).not.toBeNull())
  const { classic } = page.service.couple
  return { ...page, ...view, classic }
}

/**
 * The first click opens the list of this part, and the tile can be found by its name after that.
 */
async function choose(part: string, name: string) {
  await userEvent.click(document.getElementById(`${part}over`)!)
  await userEvent.click(screen.getByRole('button', { name }))
}

const preview = () => document.getElementById('preview_container')!
const settled = () => vi.waitFor(() => expect(screen.queryByText('Saving…')).toBeNull())

beforeEach(() => {
  // Opening a list scrolls to it, which would throw in a DOM that lacks this method.
  Element.prototype.scrollIntoView = () => undefined
  router.recognizedPath = 'design'
})
// Choices under way are kept in a module variable of useDesign, so one left unfinished would carry
// over into the next test.
afterEach(settled)

it('sends every choice in turn, shows it at once, and stores it once it is accepted', async () => {
  const { sent, classic } = await openEditor()
  // Set on both sides, because a reload would otherwise bring back the server's level. At level 3
  // the cover comes from theme; the background choice then raises the level to 4, where it comes
  // from etheme.
  classic.designselection.previewlevel = App.userData.designselection.previewlevel = 3
  await choose('theme', 'Wildflowers')
  await choose('background', 'Stars')
  await choose('font', 'Select: Parisienne')
  await choose('layout', 'List')
  // Checked before settling, so these classes come from choices that may still be waiting for
  // their turn.
  expect(preview().className).toBe(
    'theme level_custom meadow ground_stars color_sea font_parisienne list bgpattern',
  )
  await settled()
  const paths = sent('/SendInfo/').map(({ path }) => path.replace('/SendInfo/', ''))
  // Requests for the user data are left out, which leaves five for four choices, because a theme
  // is saved in two steps.
  expect(paths.filter((path) => !path.startsWith('appuserdata'))).toEqual([
    'templates?j=1&tid=51',
    'templates?j=1&etid=51',
    'background?j=1&bid=8',
    'font?j=1&fid=2',
    'item_layout?j=1&item_layout=LIST',
  ])
  expect(App.userData.designselection).toEqual(classic.designselection)
  expect(classic.designselection).toMatchObject({ theme: 51, etheme: 51, pattern: 1, item_layout: 'LIST' })
})

it('shows what the partner has chosen meanwhile', async () => {
  const { classic } = await openEditor()
  // Changes just the server's record, so the new colour can reach the preview by a reload alone.
  Object.assign(classic.designselection, { color: 3, colorclass: 'color_plum' })
  await choose('font', 'Select: Parisienne')
  await vi.waitFor(() => expect(preview().className).toContain('color_plum font_parisienne'))
})

describe('a choice that fails', () => {
  it('removes only its own mark', async () => {
    const answer: Answer = ({ url }) =>
      url.includes('/colors') ? Response.json({}, { status: 422 }) : undefined
    const { classic } = await openEditor(answer)
    await choose('background', 'Linen')
    await choose('colors', 'Pine over Sage')
    await choose('font', 'Select: Fraunces')
    await screen.findByRole('alert')
    await settled()
    // The refused colours fall back to color_sea, while the choices made before and after them
    // stay.
    expect(preview().className).toContain('ground_linen color_sea font_fraunces')
    expect(App.userData.designselection).toEqual(classic.designselection)
  })

  it('of a ready-made design can be repeated, also after a part of it was changed', async () => {
    let isBroken = true
    const answer: Answer = ({ url }) =>
      url.includes('/preset') && isBroken ? Response.json({}, { status: 422 }) : undefined
    const { sent } = await openEditor(answer)
    const list = document.querySelector<HTMLSelectElement>('#rdpresets')!
    // Takes the first and the third option and skips the second.
    const [prompt, , other] = list.options
    const pick = async () => {
      await userEvent.selectOptions(list, other!)
      await settled()
    }
    await pick()
    await screen.findByRole('alert')
    expect(list.value).toBe(prompt!.value)
    isBroken = false
    await pick()
    expect(list.value).toBe(other!.value)
    await choose('background', 'Linen')
    await settled()
    // With another background the design no longer equals the ready-made one, so the list returns
    // to its prompt and the same option can be picked again.
    expect(list.value).toBe(prompt!.value)
    await pick()
    // One refused, one accepted, and one more after the background was changed.
    expect(sent('/preset')).toHaveLength(3)
  })

  it('a partial failure ends with the data on the server', async () => {
    let covers = 0
    // The counter rises for template requests alone: the first, with tid, passes and the second,
    // with etid, is refused, so the theme is saved and the cover is not.
    const answer: Answer = ({ url }) =>
      url.includes('/templates') && ++covers === 2 ? Response.json({}, { status: 422 }) : undefined
    await openEditor(answer)
    await choose('theme', 'Starlight')
    await screen.findByRole('alert')
    await settled()
    expect(App.userData.designselection).toMatchObject({ themeclass: 'starlight', ethemeclass: 'coast' })
    expect(preview().className).toContain(' coast ')
  })

  it('because the couple has signed out leads to the log-in', async () => {
    const goTo = vi.spyOn(pages, 'goTo').mockReturnValue()
    const answer: Answer = ({ url }) =>
      url.includes('/font') ? Response.json('You must be signed in to make changes.') : undefined
    await openEditor(answer)
    // Outside the app the log-in is reached by goTo; inside it the couple would be signed out
    // instead.
    App.isApp = false
    await choose('font', 'Select: Fraunces')
    await vi.waitFor(() => expect(goTo).toHaveBeenCalledOnce())
    expect(goTo).toHaveBeenCalledWith(`/login?r=timeout&nextpage=${encodeURIComponent(location.href)}`)
    // Leaving for the log-in calls the saving off, so no error is shown.
    expect(screen.queryByRole('alert')).toBeNull()
  })
})

it('has one pencil on each part of the page, however often it is drawn', async () => {
  const gotoHash = vi.spyOn(router, 'gotoHash').mockReturnValue(true)
  const { unmount } = await openEditor()
  await choose('layout', 'List')
  await settled()
  // The layout choice has the page drawn again, and the pencil must be neither lost nor doubled.
  expect(document.querySelectorAll('#g .edit_link')).toHaveLength(1)
  expect(document.body.className).toContain('fs-regdesign')
  await userEvent.click(screen.getByRole('link', { name: 'Edit: Greeting' }))
  expect(gotoHash).toHaveBeenCalledWith('#edit/greeting')
  await userEvent.click(screen.getAllByRole('link', { name: 'Give' })[0]!)
  // Still the one call from the pencil: a guest's link in the preview leads nowhere.
  expect(gotoHash).toHaveBeenCalledOnce()
  unmount()
  expect(document.body.className).not.toContain('fs-regdesign')
})

it('keeps the conversion open until the website has opened, also if the record knows of it before', async () => {
  const { container } = await openEditor()
  App.userData.useSite = true
  await nextTick()
  expect(container.querySelector('conversion-tile-stub')).not.toBeNull()
})

it('does not convert a page again that the partner has just converted', async () => {
  const { service, sent } = openClassicPage('classic')
  // Set after the page has opened, so convertToWebsite learns of it from its own reload and
  // returns before sending the job.
  service.couple.user.use_site = 1
  await convertToWebsite()
  expect(sent('runSiteConversionJob')).toEqual([])
})
