import userEvent from '@testing-library/user-event'
import { fireEvent, render, screen } from '@testing-library/vue'
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { settingsMenu } from '@/shell/bars/settingsMenu'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import EditMenu from './EditMenu.vue'
import ExpColItem from './ExpColItem.vue'
import GenericSidebar from './GenericSidebar.vue'

beforeEach(() => {
  openClassicPage()
})

describe('the edit menu', () => {
  const groups = () => screen.getAllByRole('button').map(({ textContent }) => textContent)
  const entries = () => screen.queryAllByRole('link').map(({ textContent }) => textContent)

  it('opens the group of the current page and links to the registry app', () => {
    render(EditMenu, { props: { subMenu: 'partners' } })
    expect(groups()).toEqual(['The Registry', 'Account Settings'])
    expect(screen.getByRole('link', { current: 'page' }).textContent).toBe('Link Other Registries')
    expect(screen.getByText('Registry Offers').closest('a')?.getAttribute('href')).toBe(
      'registry-app.html#/edit/regtype',
    )
  })

  it('has the settings of the registry app, also those that the classic pages have no text for', () => {
    settingsMenu.push({ name: 'dress-code', title: 'Dress Code' })
    onTestFinished(() => void settingsMenu.pop())
    render(EditMenu, { props: { subMenu: 'payments' } })
    expect(entries()).toEqual(expect.arrayContaining(settingsMenu.map(({ title }) => title)))
    expect(screen.getByText('Dress Code').closest('a')?.getAttribute('href')).toBe(
      'registry-app.html#/edit/dress-code',
    )
  })

  it('keeps one group open at a time on a phone, and closes it after a choice', async () => {
    vi.spyOn(router, 'gotoHash').mockReturnValue(true)
    App.isMobile = true
    App.userData.useSite = false
    render(EditMenu, { props: { subMenu: 'regitems' } })
    expect(entries()).toEqual([])
    await userEvent.click(screen.getByRole('button', { name: 'The Registry' }))
    await userEvent.click(screen.getByRole('button', { name: 'The Wedding' }))
    expect(entries()).toEqual(['Wedding Date & Location', 'Hotels for Guests', 'More Information'])
    await userEvent.click(screen.getByRole('link', { name: 'Hotels for Guests' }))
    expect(router.gotoHash).toHaveBeenCalledExactlyOnceWith('edit/hotels')
    expect(entries()).toEqual([])
  })
})

it('an entry of the side menu leads to its hash or into a new tab, its button to another hash', async () => {
  const go = vi.spyOn(router, 'gotoHash').mockReturnValue(true)
  const button = { hash: 'share/contacts/add', text: 'Add' }
  const props = { name: 'contacts', title: 'Contacts', active: '', hashRoot: 'share/', button }
  const { emitted } = render(ExpColItem, { props })
  await userEvent.click(screen.getByRole('link', { name: 'Contacts' }))
  await userEvent.click(screen.getByRole('button', { name: 'Add' }))
  await fireEvent.click(screen.getByRole('link', { name: 'Contacts' }), { ctrlKey: true })
  expect(go.mock.calls).toEqual([['share/contacts'], ['share/contacts/add']])
  expect(emitted('click')).toHaveLength(2)
})

it('opens the preview of the page in the browser of the phone', async () => {
  const open = vi.fn<() => null>()
  vi.stubGlobal('cordova', { InAppBrowser: { open } })
  render(GenericSidebar)
  await userEvent.click(screen.getByRole('link', { name: 'Preview' }))
  const { userid, rid } = App.userData
  expect(open).toHaveBeenCalledExactlyOnceWith(`${App.wvHost}Registry?id=${userid}&rid=${rid}&t=1`, '_system')
})
