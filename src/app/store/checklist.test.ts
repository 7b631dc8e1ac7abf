/*
 * Runs the checklist store against the local test service, with couples at different stages of the
 * set-up. The steps come from several stores, so the tests drive those stores or the requests and
 * then read the combined result. They also cover how a failed load is resumed.
 */
import { expect, it, vi } from 'vitest'
import { untilQuiet } from '@tests/support/localService'
import { signIn } from '@tests/support/signIn'
import { themes } from '@service/records/catalogues/designs'
import type { CoupleKind } from '@service/records/profile'
import { useChecklistStore } from './checklist'
import { useDetailStore } from './detail'
import { useItemsStore } from './items'
import { useSiteModulesStore } from './site_modules'
import { useSiteThemeStore } from './site_theme'
import { useUserStore } from './user'
import { useUserAttributesStore } from './user_attributes'
import { useUserImagesStore } from './user_images'

// Ten steps count 10 each, so 40 means that four are done.
it.each<[CoupleKind, number]>([
  ['new', 10],
  ['halfway', 40],
  ['settled', 100],
  ['classic', 100],
])('shows how far a %s couple is', async (kind, progress) => {
  signIn(undefined, kind)
  const checklist = useChecklistStore()
  await Promise.all([useUserStore().load(), checklist.load()])
  expect(checklist.progressValue).toBe(progress)
})

it('looks once for a share that the server has learnt of late', async () => {
  const { requests } = signIn(undefined, 'new')
  const checklist = useChecklistStore()
  // Both calls find the attributes not loaded yet, so both start the check for a share; still only
  // one request for it may go out.
  await Promise.all([checklist.ensure(), checklist.load()])
  await untilQuiet()
  expect(requests.filter(({ path }) => path.endsWith('/has_shared_activity_updated'))).toHaveLength(1)
})

it('counts a design chosen for the website', async () => {
  signIn(undefined, 'new')
  const checklist = useChecklistStore()
  await useSiteThemeStore().saveTheme(themes.at(-1)!)
  await checklist.load()
  expect(checklist.hasCustomizedRegistry).toBe(true)
})

it('fails when one of its modules does, and loads only what is missing the next time', async () => {
  let isBroken = true
  const { requests } = signIn(({ url }) =>
    isBroken && url.endsWith('/details') ? new Response('', { status: 404 }) : undefined,
  )
  const checklist = useChecklistStore()
  await expect(checklist.load()).rejects.toMatchObject({ status: 404 })
  // The time is set only after all modules have loaded, so a failure leaves it at 0.
  expect(checklist._ts).toBe(0)
  // The other loads go on after the rejection. Without this wait, `ensure` could run before they
  // have finished.
  await vi.waitFor(() => expect(useRemaining()).toBe(1))
  isBroken = false
  // Empties the log in place, since `requests` is the array that the service writes to.
  requests.length = 0
  await checklist.ensure()
  expect(requests.map(({ path }) => path.split('/').at(-1))).toEqual(['details'])

  function useRemaining() {
    const modules = [
      useItemsStore(),
      useDetailStore(),
      useUserAttributesStore(),
      useSiteModulesStore(),
      useUserImagesStore(),
    ]
    return modules.filter(({ _ts }) => _ts === 0).length
  }
})
