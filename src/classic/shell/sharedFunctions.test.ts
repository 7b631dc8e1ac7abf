import { render, screen } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { classicUserData } from '@service/records/classic'
import { createCouple } from '@service/records/couple'
import { texts } from '@service/records/texts'
import { useLocalService } from '@tests/localService'
import { App } from './app'
import EditMenu from './EditMenu.vue'
import { getAppValue } from './appValue'
import { loadPreviewData } from './preview'
import { formClient } from './requests'
import { router } from './router'
import { flash, goBack, goTo } from './wayBack'
import WelcomeBack from './WelcomeBack.vue'
import { fullScreen } from './welcomeBack'

beforeEach(() => {
  App.isApp = true
  App.isMobile = false
  App.xlationStrings = texts
  App.userData = classicUserData(createCouple())
})

it('leads back once to where the couple came from', () => {
  const gone = vi.spyOn(router, 'gotoHash').mockReturnValue(true)
  const fallback = vi.fn()
  router.hash = 'gifts/item/5'
  goTo('#gifts/notes/5')
  expect(flash.backURL).toBe('#gifts/item/5')
  goBack(fallback)
  goBack(fallback)
  expect(gone.mock.calls.flat()).toEqual(['gifts/notes/5', 'gifts/item/5'])
  expect(fallback).toHaveBeenCalledOnce()
})

it('reads a value along a path, also one that counts as nothing', () => {
  Object.assign(App.userData.payments, { wepay: { used: 0 } })
  expect(getAppValue('userData.payments.wepay.used', 7)).toBe(0)
  expect(getAppValue('userData.payments.paypal.used', 7)).toBe(7)
})

it('reloads once when the couple comes back, and goes on for the latest screen', async () => {
  const { requests } = useLocalService(formClient)
  const callbacks = [vi.fn(), vi.fn()]
  render(WelcomeBack)
  fullScreen(callbacks[0])
  fullScreen(callbacks[1])
  await userEvent.dblClick(await screen.findByRole('button', { name: 'Continue' }))
  await vi.waitFor(() => expect(callbacks[1]).toHaveBeenCalledOnce())
  expect(callbacks[0]).not.toHaveBeenCalled()
  expect(requests).toHaveLength(1)
  expect(screen.queryByText('Welcome back!')).toBeNull()
})

it('asks a few times for the preview of the page, then gives up', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  vi.spyOn(console, 'error').mockReturnValue()
  const replies = [500, 500, 200]
  const preview = { bodyClass: 'coast', bodyHTML: '<p>Hello</p>', customcover: 3, allthemestyles: '' }
  const get = vi.spyOn(formClient, 'get').mockImplementation(() => {
    return replies.shift() === 200 ? Promise.resolve({ data: preview }) : Promise.reject(new Error('down'))
  })
  const loaded = loadPreviewData()
  await vi.runAllTimersAsync()
  await loaded
  expect(App.userData.design).toEqual({ bodyClass: 'coast', bodyHTML: '<p>Hello</p>' })
  expect(App.userData.designselection.customcover).toBe(3)

  App.userData.design.bodyClass = ''
  get.mockClear()
  const failed = expect(loadPreviewData()).rejects.toThrow('down')
  await vi.runAllTimersAsync()
  await failed
  expect(get).toHaveBeenCalledTimes(4)
  vi.useRealTimers()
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
