/*
 * Renders the navigation parts of the classic pages and drives the support-chat client on the
 * shared `App` and `router`. Before each test both are put back to a settled couple in the phone
 * app, so a test changes only what it is about. Results are read where they leave the code: link
 * addresses, the location hash, calls to spies and the commands recorded for the chat.
 */
import userEvent from '@testing-library/user-event'
import { render, screen, within } from '@testing-library/vue'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { classicUserData } from '@service/records/classic'
import { createCouple } from '@service/records/couple'
import type { CoupleKind } from '@service/records/profile'
import { texts } from '@service/records/texts'
import * as browser from '@/platform/browser'
import { setPageGlobal } from '@/platform/pageGlobals'
import { App } from '../app'
import ExpColItem from '../ExpColItem.vue'
import { intercomClient } from '../intercomClient'
import { router } from '../router'
import GenericSidebar from './GenericSidebar.vue'
import TopNavBar from './TopNavBar.vue'

// The module keeps its real behaviour but its exports become spies, which lets one test replace
// `openSystemBrowser` alone.
vi.mock('@/platform/browser', { spy: true })

/**
 * Writes the hash segments straight into the router, so a section is current without any
 * navigation.
 */
function signIn(kind: CoupleKind, hash = 'edit/regitems') {
  App.userData = classicUserData(createCouple(kind))
  router.hashList = hash.split('/')
}

beforeEach(() => {
  App.isApp = true
  App.isMobile = false
  App.xlationStrings = texts
  signIn('settled')
})

describe('the top bar', () => {
  // A function, because the links exist only after `render`. Each becomes one string, such as
  // "Design #design (here)" for the tab marked as current.
  const tabs = () =>
    within(screen.getByRole('navigation', { name: 'Main' }))
      .getAllByRole('link')
      .map(
        (tab) =>
          `${tab.textContent.trim()} ${tab.getAttribute('href')}${tab.getAttribute('aria-current') ? ' (here)' : ''}`,
      )

  // The current tab follows from the first segment, so `design/edit_image` marks Design. A settled
  // couple gets Website instead, whose address leaves this page and depends on `isApp`.
  it.each([
    [
      'classic',
      'design/edit_image',
      true,
      'Design #design (here)',
      'Travel Deals registry-app.html#/travel-deals',
    ],
    [
      'settled',
      'design',
      true,
      'Website registry-app.html#/site',
      'Travel Deals registry-app.html#/travel-deals',
    ],
    ['settled', 'design', false, 'Website /our-registry/site', 'Travel Deals /our-registry/travel-deals'],
  ] as const)('of the %s couple at %s (app: %s) offers %s', (kind, hash, isApp, website, deals) => {
    signIn(kind, hash)
    App.isApp = isApp
    render(TopNavBar)
    expect(tabs()).toEqual(['Dashboard #dashboard', 'Registry #edit', website, deals, 'Guests & RSVP #guest'])
    expect(screen.queryByText(/new and improved/) !== null).toBe(kind === 'classic')
  })

  it('leaves the current section alone when its tab is tapped', async () => {
    location.hash = 'edit/regitems'
    render(TopNavBar)
    // The tab's own address is `#edit`, so following it would drop `/regitems`. The second click
    // shows that other tabs are still followed.
    await userEvent.click(screen.getByRole('link', { name: 'Registry' }))
    expect(location.hash).toBe('#edit/regitems')
    await userEvent.click(screen.getByRole('link', { name: 'Guests & RSVP' }))
    expect(location.hash).toBe('#guest')
  })
})

it('opens the preview of the page in the browser of the phone', async () => {
  const open = vi.spyOn(browser, 'openSystemBrowser').mockReturnValue()
  render(GenericSidebar)
  await userEvent.click(screen.getByRole('link', { name: 'Preview' }))
  const { userid, rid } = App.userData
  expect(open).toHaveBeenCalledExactlyOnceWith(`${App.wvHost}Registry?id=${userid}&rid=${rid}&t=1`)
})

it('an entry of the side menu leads to its hash, its button to another one', async () => {
  // Replaced so that the hash stays put and only the requested targets are recorded.
  const go = vi.spyOn(router, 'gotoHash').mockReturnValue(true)
  const button = { hash: 'share/contacts/add', text: 'Add' }
  const props = { name: 'contacts', title: 'Contacts', active: '', hashRoot: 'share/', button }
  const { emitted } = render(ExpColItem, { props })
  await userEvent.click(screen.getByRole('link', { name: 'Contacts' }))
  await userEvent.click(screen.getByRole('button', { name: 'Add' }))
  // The entry joins `hashRoot` and `name` to `share/contacts`; the button's hash is used as it is.
  // Exactly two calls also show that a click on the button does not trigger the entry.
  expect(go.mock.calls).toEqual([['share/contacts'], ['share/contacts/add']])
  expect(emitted('click')).toHaveLength(2)
})

describe('the support chat', () => {
  const sent: unknown[][] = []

  beforeEach(() => {
    // Emptied in place, since the recorder and the tests share this one array.
    sent.length = 0
    App.intercom = { appId: 'chat', clientHash: 'hash' }
    setPageGlobal('Intercom', (...command: unknown[]) => sent.push(command))
  })

  it('signs in again after ten updates', () => {
    intercomClient.boot()
    // The eleventh update is the one that signs in again: it sends `shutdown` and `boot` before
    // its own `update`.
    for (let update = 0; update < 11; update++) intercomClient.updateGCItems()
    expect(sent.map(([command]) => command)).toEqual([
      'boot',
      ...Array<string>(10).fill('update'),
      'shutdown',
      'boot',
      'update',
    ])
  })

  it('learns only what is known of the destination', () => {
    // Without a destination nothing is sent. The second call sends the name and longitude 5, and
    // leaves out the latitude of 0.
    intercomClient.updateDestination()
    intercomClient.updateDestination({ destination: 'Null Island', latitude: 0, longitude: 5 })
    expect(sent).toEqual([['update', { honeymoon_longitude: 5, honeymoon_destination: 'Null Island' }]])
  })

  it('is no concern of a page without one', () => {
    // Takes away the recorder that `beforeEach` has installed.
    setPageGlobal('Intercom', undefined)
    expect(() => {
      intercomClient.boot()
      intercomClient.updateCurrency()
    }).not.toThrow()
  })
})
