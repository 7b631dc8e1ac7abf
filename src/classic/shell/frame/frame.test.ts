/*
 * Runs the real router and frame together: a test sets a hash, the router hands it to `showHash`,
 * and the outcome is read from `frame`, `router` and the location. Leaving for the registry app is
 * only recorded, so the page survives it. The router is started once for all tests, and each test
 * begins with a settled couple on `edit/greeting`, which gives it a known previous hash.
 */
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { createCouple } from '@service/records/couple'
import { classicUserData } from '@service/records/classic'
import type { CoupleKind } from '@service/records/profile'
import * as pages from '@/shell/pages'
import type { ClassicUserData } from '@/shell/records/classic'
import { App } from '../app'
import { finishSetup, finishStep2, frame, showHash } from './frame'
import { classicApiClient } from '../requests/clients'
import { router } from '../navigation/router'

/**
 * Long enough for hash events and redirects, but shorter than the 100 ms a slide waits, so a
 * sliding screen is still pending afterwards.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 20))
const replacePage = vi.fn<typeof pages.replacePage>()

function signIn(kind: CoupleKind, changes: Partial<ClassicUserData> = {}) {
  App.userData = { ...classicUserData(createCouple(kind)), ...changes }
}

async function open(hash: string) {
  router.gotoHash(hash)
  await settled()
}

beforeAll(() => {
  router.start()
  router.setCallback(showHash)
})

beforeEach(async () => {
  replacePage.mockReset()
  vi.spyOn(pages, 'replacePage').mockImplementation(replacePage)
  vi.spyOn(window, 'scrollTo').mockReturnValue()
  App.isApp = true
  // Has to come before the hash is opened: with `isMobile` still set, the greeting would slide in
  // late.
  App.isMobile = App.isFirstLaunch = false
  signIn('settled')
  await open('edit/greeting')
  vi.stubGlobal('plugins', undefined)
})

describe('the screen of a hash', () => {
  // The longest known path wins and the rest is the argument: `edit/regitems/edit/77/select`
  // splits into `edit/regitems/edit` and `77/select`. A lone section moves on to its default
  // sub-page. `constructor` must count as an argument, not as a property that every object
  // inherits.
  it.each([
    ['edit/regitems/edit/77', 'RegistryItemsEditItem', 'edit/regitems/edit', '77'],
    ['edit/regitems/edit/77/select', 'RegistryItemsEditItem', 'edit/regitems/edit', '77/select'],
    ['edit/regitems/edit/add_image/instagram', 'Instagram', 'edit/regitems/edit/add_image/instagram', ''],
    ['edit/contact/closeaccount', 'CloseAccount', 'edit/contact/closeaccount', ''],
    ['edit', 'RegistryItems', 'edit/regitems', ''],
    ['share', 'ShareHashtagUrl', 'share/url', ''],
    ['gifts/partners', undefined, 'gifts/partners', ''],
    ['gifts/constructor', 'GiftsList', 'gifts', 'constructor'],
    ['edit/hotels/add', 'HotelAdd', 'edit/hotels/add', ''],
  ])('%s is %s', async (hash, screen, recognizedPath, argument) => {
    await open(hash)
    expect(frame.activeComponent).toBe(screen)
    expect(router).toMatchObject({ recognizedPath, argument })
  })

  it('is the page address while there is none to share', async () => {
    signIn('settled', { publishPath: '' })
    await open('share/social')
    expect([location.hash, frame.activeComponent]).toEqual(['#publish', 'ShareRoadblock'])
  })

  it('is the first set-up step while set-up is due', async () => {
    signIn('setup')
    await open('edit/regitems')
    expect(frame.activeComponent).toBe('CreateRegistry')
    await open('setup/setup_photo/edit')
    expect(frame.activeComponent).toBe('SlideshowCrop')
  })
})

it.each(['dashboard', 'nonsense', '__proto__'])('leaves for the dashboard on "%s"', async (hash) => {
  await open(hash)
  expect(replacePage).toHaveBeenCalledExactlyOnceWith('registry-app', undefined)

  App.isApp = false
  // Another hash has to come in between, as setting the same one again would cause no change.
  await open('edit/greeting')
  await open(hash)
  expect(replacePage).toHaveBeenLastCalledWith('registry-app', { screen: 'dashboard' })
})

it('keeps the dashboard hash for accounts that stay on the classic pages', async () => {
  // `isES` closes the way to the registry app, so an unknown hash falls back to the default one.
  signIn('settled', { isES: true })
  await open('nonsense')
  expect([frame.activeComponent, router.recognizedPath]).toEqual(['HandOver', 'dashboard'])
})

it('shows the newest hash and lets the waiting slide run when the couple is fast', async () => {
  const plugin = { slide: vi.fn(), executePendingTransition: vi.fn() }
  vi.stubGlobal('plugins', { nativepagetransitions: plugin })
  App.isMobile = true
  // Both hashes have two segments, and only a shorter new one slides to the right. The greeting is
  // still shown because the change waits for its timer.
  await open('edit/regitems')
  expect(plugin.slide.mock.lastCall?.[0]).toMatchObject({ direction: 'left' })
  expect(frame.activeComponent).toBe('Greeting')
  // This change skips the slide and shows Photos at once, while the timer of the first is still
  // running.
  router.gotoHash('edit/photos', true)
  await settled()
  expect(frame.activeComponent).toBe('Photos')
  // The late timer shows the newest screen, not the one it was started for, and then releases the
  // slide.
  await vi.waitFor(() => expect(plugin.executePendingTransition).toHaveBeenCalledOnce())
  expect(frame.activeComponent).toBe('Photos')
})

describe('after the sign-up of the set-up', () => {
  // The partner is tested before the currency. Whoever matches neither step ends the set-up at
  // once and lands on the default section.
  it.each([
    ['an American couple', {}, '#setup/giftcards'],
    ['an account of the retail partner', { partner: 'TARGET' }, '#setup/claimed'],
    ['anyone else', { payments: { currencycode: 'GBP', countrycode: 'GB' } }, '#design'],
  ])('%s goes on', async (_who, changes, hash) => {
    // Must give a promise, as `finishStep2` attaches a `catch` to the result.
    const post = vi.spyOn(classicApiClient, 'post').mockResolvedValue({})
    signIn('setup', changes)
    await open('setup')
    // The answer says that set-up is over, but `finishStep2` keeps it due while a step remains.
    await finishStep2({ ...App.userData, ...changes, needToSetupAccount: false })
    await settled()
    expect(location.hash).toBe(hash)
    expect(post).toHaveBeenCalledTimes('partner' in changes ? 1 : 0)

    // Once set-up has ended, the remembered step no longer pulls other hashes back.
    await finishSetup('edit/regdesign')
    await settled()
    expect([frame.activeComponent, App.userData.needToSetupAccount]).toEqual(['RegistryDesign', false])
  })
})
