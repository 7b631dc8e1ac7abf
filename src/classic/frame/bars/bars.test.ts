import userEvent from '@testing-library/user-event'
import { render, screen, within } from '@testing-library/vue'
import { beforeEach, describe, expect, it } from 'vitest'
import type { CoupleKind } from '@service/records/profile'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import TopNavBar from './TopNavBar.vue'

function signIn(kind: CoupleKind, hash = 'edit/regitems') {
  openClassicPage(kind)
  router.hashList = hash.split('/')
}

beforeEach(() => {
  signIn('settled')
})

describe('the top bar', () => {
  const tabs = () =>
    within(screen.getByRole('navigation', { name: 'Main' }))
      .getAllByRole('link')
      .map(
        (tab) =>
          `${tab.textContent.trim()} ${tab.getAttribute('href')}${tab.getAttribute('aria-current') ? ' (here)' : ''}`,
      )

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
    await userEvent.click(screen.getByRole('link', { name: 'Registry' }))
    expect(location.hash).toBe('#edit/regitems')
    await userEvent.click(screen.getByRole('link', { name: 'Guests & RSVP' }))
    expect(location.hash).toBe('#guest')
  })
})
