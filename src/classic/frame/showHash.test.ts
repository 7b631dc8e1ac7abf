import { beforeAll, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import type { ClassicUserData } from '@/shell/records/classic'
import type { ClassicPayments } from '@/shell/records/classicPayments'
import { watch } from 'vue'
import { hashFollowed, openClassicPage } from '@tests/support/classicPage'
import * as pages from '@/shell/pages'
import { App } from '../shell/app'
import { finishStep2 } from '../setup/useSignup'
import { finishSetup, frame } from '../shell/screen/frame'
import { showHash, shown } from './showHash'
import { router } from '../shell/navigation/router'

const replacePage = vi.fn<typeof pages.replacePage>()

async function open(hash: string) {
  router.gotoHash(hash)
  await hashFollowed()
}

beforeAll(() => {
  router.start()
  router.setCallback(showHash)
})

beforeEach(async () => {
  replacePage.mockReset()
  vi.spyOn(pages, 'replacePage').mockImplementation(replacePage)
  vi.spyOn(window, 'scrollTo').mockReturnValue()
  openClassicPage('settled')
  await open('edit/greeting')
  vi.stubGlobal('plugins', undefined)
})

describe('the screen of a hash', () => {
  it.each([
    ['edit/regitems/edit/77', 'RegistryItemsEditItem', 'edit/regitems/edit', '77'],
    ['edit/regitems/edit/77/select', 'RegistryItemsEditItem', 'edit/regitems/edit', '77/select'],
    ['edit/regitems/edit/add_image/instagram', 'Instagram', 'edit/regitems/edit/add_image/instagram', ''],
    ['edit/contact/closeaccount', 'CloseAccount', 'edit/contact/closeaccount', ''],
    ['edit', 'RegistryItems', 'edit/regitems', ''],
    ['gifts/partners', undefined, 'gifts/partners', ''],
    ['gifts/constructor', 'GiftsList', 'gifts', 'constructor'],
    ['edit/hotels/add', 'HotelAdd', 'edit/hotels/add', ''],
  ])('%s is %s', async (hash, screen, recognizedPath, argument) => {
    await open(hash)
    expect(shown.activeComponent).toBe(screen)
    expect(router).toMatchObject({ recognizedPath, argument })
  })

  it.each([
    ['share/social', '#publish'],
    ['share/print/add_for_meme', '#publish/share/print-cards/save-the-date'],
  ])('is the page address while there is none to share: %s', async (hash, redirect) => {
    openClassicPage('settled', { userData: { publishPath: '' } })
    await open(hash)
    expect([location.hash, shown.activeComponent]).toEqual([redirect, 'ShareRoadblock'])
  })

  it('is the first set-up step while set-up is due', async () => {
    openClassicPage('setup')
    await open('edit/regitems')
    expect(shown.activeComponent).toBe('CreateRegistry')
    await open('setup/setup_photo/edit')
    expect(shown.activeComponent).toBe('SlideshowCrop')
  })
})

it.each(['dashboard', 'nonsense', '__proto__'])('leaves for the dashboard on "%s"', async (hash) => {
  await open(hash)
  expect(replacePage).toHaveBeenCalledExactlyOnceWith('registry-app', undefined)

  App.isApp = false
  await open('edit/greeting')
  await open(hash)
  expect(replacePage).toHaveBeenLastCalledWith('registry-app', { screen: 'dashboard' })
})

it.each([
  ['guest', 'guest/guest-list'],
  ['share', 'share/url'],
  ['share/print', 'share/print-cards'],
  ['share/print/save-the-date/610', 'share/print-cards/save-the-date?photo=610'],
  ['edit/payments/online', 'edit/payments'],
])('keeps the current screen and its menus while "%s" opens in the registry app', async (hash, path) => {
  await open(hash)
  expect(replacePage).toHaveBeenCalledExactlyOnceWith('registry-app', { screen: path })
  expect([shown.activeComponent, frame.menu]).toEqual(['Greeting', 'edit'])
})

it('opens the dashboard for unknown hashes of accounts that stay on the classic pages', async () => {
  openClassicPage('settled', { userData: { isES: true } })
  await open('nonsense')
  expect(replacePage).toHaveBeenCalledExactlyOnceWith('registry-app', { screen: 'dashboard' })
})

it('shows the newest hash and ends the pending transition when the couple navigates quickly', async () => {
  const plugin = { slide: vi.fn(), executePendingTransition: vi.fn() }
  vi.stubGlobal('plugins', { nativepagetransitions: plugin })
  App.isMobile = true
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  await open('edit/regitems')
  expect(plugin.slide.mock.lastCall?.[0]).toMatchObject({ direction: 'left' })
  expect(shown.activeComponent).toBe('Greeting')
  router.gotoHash('edit/photos', true)
  await hashFollowed()
  expect(shown.activeComponent).toBe('Photos')
  await vi.runAllTimersAsync()
  expect(plugin.executePendingTransition).toHaveBeenCalledOnce()
  expect(shown.activeComponent).toBe('Photos')
})

it('changes screen and argument together, also behind a slide', async () => {
  await open('gifts/item/5')
  App.isMobile = true
  const seen: unknown[] = []
  onTestFinished(
    watch(
      () => router.argument,
      (argument) => seen.push([shown.activeComponent, argument]),
    ),
  )
  await open('edit/regitems/edit/77')
  await vi.waitFor(() => expect(seen).toEqual([['RegistryItemsEditItem', '77']]))
})

describe('after the sign-up of the set-up', () => {
  it.each<[string, Partial<ClassicUserData>, string]>([
    ['an American couple', {}, '#setup/giftcards'],
    ['an account of the retail partner', { partner: 'TARGET' }, '#setup/claimed'],
    ['anyone else', { payments: { currencycode: 'GBP', countrycode: 'GB' } as ClassicPayments }, '#design'],
  ])('%s goes on', async (_who, changes, hash) => {
    const { sent } = openClassicPage('setup', { userData: changes })
    await open('setup')
    const userData = { ...App.userData, ...changes, needToSetupAccount: false }
    await finishStep2({ reply: userData, userData })
    await hashFollowed()
    expect(location.hash).toBe(hash)
    expect(sent('/users/setup/save')).toHaveLength('partner' in changes ? 1 : 0)

    await finishSetup('edit/regdesign')
    await hashFollowed()
    expect([shown.activeComponent, App.userData.needToSetupAccount]).toEqual(['RegistryDesign', false])
  })
})
