/*
 * Opens the whole app at a path and checks the frame around the screens: the main tabs, the menu
 * of a section, the side menu and the title. The helpers find these parts by role and name, as a
 * screen reader would, and look them up anew on each call because navigation can replace them.
 * Phones and wide screens are tested apart, since a tab has a menu page on one and a side menu on
 * the other. The last test compares the tabs with the bars that are drawn before the scripts have
 * loaded.
 */
import { fireEvent, screen, within } from '@testing-library/vue'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { useLocalService } from '@tests/support/localService'
import { openRegistryApp, resizeTo } from '@tests/support/registryApp'
import { tabOf } from '@/shell/bars/early/drawEarlyBars'
import { WV } from '@/shell/session/wv'
import { useRsvpResponsesStore } from '../../store/rsvp_responses'
import { useUserStore } from '../../store/user'
import { apiClient } from '../../requests/apiClient'
import { buildTopTabs } from '../menus/tabs'
import { routes } from '../router/routes'

const nav = (name: string) => screen.queryByRole('navigation', { name })
/**
 * Gives each link as its text and address, for example "URLs /share/url", so one comparison covers
 * wording, target and order.
 */
const links = (name: string) =>
  within(nav(name)!)
    .getAllByRole<HTMLAnchorElement>('link')
    .map((anchor) => `${anchor.textContent.trim()} ${anchor.getAttribute('href')}`)
const current = () => nav('Side menu')?.querySelector('.active')?.textContent.trim()
const group = (name: string) => screen.getByRole('button', { name })
const heading = () => screen.queryByRole('heading', { level: 1 })?.textContent

// WV is shared by the tests, and some of them change its data, so each starts from the same state.
beforeEach(() => {
  WV.isApp = true
  WV.user_id = undefined
  WV.data = undefined
  window.scrollTo = vi.fn<() => void>()
  vi.spyOn(console, 'log').mockReturnValue()
  useLocalService(apiClient, () => Response.json({ data: {} }))
})

describe('on a phone', () => {
  it('a tab has its menu page, and its other pages no side menu', async () => {
    const { router } = await openRegistryApp('/edit/menu')
    expect(nav('Side menu')).toBeTruthy()
    expect(heading()).toBe('Edit')
    await router.push('/edit/payments')
    await vi.waitFor(() => expect(heading()).toBe('Payment Settings'))
    expect(nav('Side menu')).toBeNull()
  })

  it('keyboard and screen reader go on at the title of the new screen', async () => {
    const { router } = await openRegistryApp('/guest/guest-list')
    // Focus starts on a link of the main bar, so the test notices if it stays there after the
    // navigation.
    within(nav('Main')!).getAllByRole('link')[0]!.focus()
    await router.push('/edit/payments')
    await vi.waitFor(() => expect(document.activeElement?.textContent).toBe('Payment Settings'))
  })

  it('the bar offers the menus of the tab, one open at a time', async () => {
    await openRegistryApp('/guest/guest-list')
    expect(group('Manage Guests').className).toContain('active')
    await fireEvent.click(group('Manage Guests'))
    // Opening the second menu must close the first, so the four links below belong to RSVP alone.
    await fireEvent.click(group('RSVP'))
    expect(links('This section')).toHaveLength(4)
    expect(group('Manage Guests').getAttribute('aria-expanded')).toBe('false')
    await fireEvent.keyDown(document.body, { key: 'Escape' })
    // Escape empties the menu, but the bar itself stays.
    expect(within(nav('This section')!).queryAllByRole('link')).toHaveLength(0)
  })

  it('the share tab has links in their place, the gifts tab nothing', async () => {
    const { router } = await openRegistryApp('/share/url')
    expect(links('This section')).toEqual([
      'URLs /share/url',
      'QR Codes and Print Cards /share/print-cards',
      'Social classic-pages.html#share/social',
      'Updates classic-pages.html#share/updates',
    ])
    await router.push('/gifts/bank-activity')
    await vi.waitFor(() => expect(nav('This section')).toBeNull())
    // Bank activity belongs to none of the main tabs, so none is marked as current.
    expect(nav('Main')?.querySelector('[aria-current]')).toBeNull()
  })
})

describe('on a wide screen', () => {
  // A menu page has no use beside a side menu, so the first page of the tab takes its place.
  it.each([
    ['/edit/menu', '/edit/payments'],
    ['/share/menu', '/share/print-cards'],
    ['/guest/menu', '/guest/contact-collector'],
  ])('%s is replaced by %s', async (menu, page) => {
    const { router } = await openRegistryApp(menu, { isPhone: false })
    await vi.waitFor(() => expect(router.currentRoute.value.path).toBe(page))
  })

  it('turning a tablet does the same', async () => {
    const { router } = await openRegistryApp('/edit/menu')
    // Only the width changes here, without a navigation, so the redirect must also react to
    // resizing.
    resizeTo(992)
    await vi.waitFor(() => expect(router.currentRoute.value.path).toBe('/edit/payments'))
  })

  // A page below an entry marks that entry: adding a guest marks "Guest List" and opens its group.
  // The share tab has no groups, hence undefined in its row.
  it.each([
    ['/edit/contact/notification-prefs', 'Contact Information', 'Account Settings'],
    ['/edit/payments', 'Payment Settings', 'Account Settings'],
    ['/guest/guest-list/add', 'Guest List', 'Manage Guests'],
    ['/guest/rsvp-form/add-question', 'RSVP Form', 'RSVP'],
    ['/share/print-cards/qr', 'QR Codes and Print Cards', undefined],
  ])('%s marks "%s"', async (path, entry, openGroup) => {
    await openRegistryApp(path, { isPhone: false })
    expect(current()).toBe(entry)
    if (openGroup) expect(group(openGroup).getAttribute('aria-expanded')).toBe('true')
  })

  it('keeps the side menu as it was while moving within a tab', async () => {
    const { router } = await openRegistryApp('/guest/guest-list', { isPhone: false })
    await fireEvent.click(group('Message Contacts'))
    const menu = nav('Side menu')
    await router.push('/guest/rsvp-form')
    await vi.waitFor(() => expect(current()).toBe('RSVP Form'))
    // Compares the element itself: a menu that was built again would fail even if it looked the
    // same. The group opened by hand also stays open, although the new page belongs to another
    // one.
    expect(nav('Side menu')).toBe(menu)
    expect(group('Message Contacts').getAttribute('aria-expanded')).toBe('true')
  })
})

it('fits the tabs and menus to the couple', async () => {
  await openRegistryApp('/edit/payments', { isPhone: false })
  expect(links('Main')).toEqual([
    'Dashboard /dashboard',
    'Registry classic-pages.html#edit/regitems',
    'Website /site',
    'Travel Deals /travel-deals',
    'Guests & RSVP /guest/contact-collector',
  ])
  expect(screen.queryByText(/new and improved/)).toBeNull()

  WV.data = { features: { renameWebsiteTab: true } }
  const responses = useRsvpResponsesStore()
  // The responses must have been loaded before the test sets its own count, or the answer could
  // overwrite it.
  await vi.waitFor(() => expect(responses._ts).toBeGreaterThan(0))
  // With responses, the guests tab leads to them instead of the contact collector.
  responses.response_count = 2
  await vi.waitFor(() => expect(links('Main')).toContain('Guests & RSVP /guest/rsvp-responses'))
  expect(links('Main')).toContain('Your Page /site')

  // A couple without the new website gets the old design tab, more menu entries and the offer to
  // convert.
  useUserStore().use_site = 0
  await vi.waitFor(() => expect(screen.getByText(/new and improved/)).toBeTruthy())
  expect(links('Main')).toContain('Design classic-pages.html#design')
  // Cuts off the addresses of classic pages, so those entries are compared by name; an entry with
  // a route of its own keeps its address. Order and further entries do not matter.
  expect(links('Side menu').map((entry) => entry.split(' classic')[0])).toEqual(
    expect.arrayContaining(['Partners', 'Contact Person', 'Guest Settings /edit/guestsettings']),
  )
})

it('shows a page without a frame alone', async () => {
  await openRegistryApp('/login/tfa-challenge')
  expect(nav('Main')).toBeNull()
})

it('marks the same tab before the scripts have loaded', () => {
  // Leaves out redirects, the test page and the catch-all route, which are no screens of their
  // own.
  const screens = routes.filter(({ path, redirect }) => !redirect && !/^\/(test|:path.*)$/.test(path))
  // Guards the loop below, which would pass without checking anything if the filter left no
  // screens.
  expect(screens.length).toBeGreaterThan(50)
  for (const { path, meta } of screens) {
    const tabs = buildTopTabs(meta?.navigationTab, { usesSite: true, responseCount: 0 })
    // The early bars know just the first part of the path, "edit" for /edit/payments. A screen
    // without a tab gives -1 on both sides. The path is passed as the message, so a failure names
    // the screen.
    expect(tabOf(path.split('/')[1]!), path).toBe(tabs.findIndex(({ active }) => active))
  }
})
