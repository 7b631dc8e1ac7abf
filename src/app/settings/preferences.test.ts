import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { showTile } from '@tests/support/tile'
import NotificationPreferences from './contact/NotificationPreferences.vue'
import RegistryOffers from './RegistryOffers.vue'
import WishvaleGivesActivity from './WishvaleGivesActivity.vue'

const down = () => new Response('', { status: 500 })
const theSwitch = (name: RegExp) => screen.getByRole<HTMLInputElement>('switch', { name })

it.each([
  ['notifications', NotificationPreferences],
  ['offers', RegistryOffers],
  ['the charity programme', WishvaleGivesActivity],
])('shows no setting of %s as off when the load fails', async (_, Screen) => {
  await showTile(Screen, { answer: down })
  screen.getByRole('button', { name: 'Reload' })
  expect(document.querySelector('input')).toBeNull()
})

it.each([
  ['notifications', NotificationPreferences, /Travel/],
  ['the charity programme', WishvaleGivesActivity, /Gives/],
])('shows how %s stand once that is known after a lost response', async (_, Screen, name) => {
  let isDown = false
  const { service } = await showTile(Screen, {
    answer: async (request) => {
      if (request.method === 'POST') await service.fetch(request)
      return isDown ? new Response('', { status: 504 }) : undefined
    },
  })
  const before = theSwitch(name).checked
  isDown = true
  await userEvent.click(theSwitch(name))
  await screen.findByText(/could not confirm/)
  const reload = await screen.findByRole('button', { name: 'Reload' })
  expect(screen.queryByRole('switch')).toBeNull()
  isDown = false
  await userEvent.click(reload)
  await vi.waitFor(() => expect(theSwitch(name).checked).toBe(!before))
})

it('reverts only the notification that could not be saved', async () => {
  let fail!: (answer: Response) => void
  const failure = new Promise<Response>((resolve) => (fail = resolve))
  const posts = [failure]
  const { service } = await showTile(NotificationPreferences, {
    answer: ({ method }) => (method === 'POST' ? posts.shift() : undefined),
    change: ({ classic }) => Object.assign(classic.email_preferences, { push_notifications: 0 }),
  })
  await userEvent.click(theSwitch(/Travel/))
  await userEvent.click(theSwitch(/Push/))
  await screen.findByText('Changes saved')
  fail(down())
  await screen.findByText(/not saved/)
  await vi.waitFor(() =>
    expect([theSwitch(/Travel/).checked, theSwitch(/Push/).checked]).toEqual([true, true]),
  )
  expect(service.couple.classic.email_preferences).toMatchObject({ travel: 1, push_notifications: 1 })
})

it('keeps the selection after a failed save, and sends unknown kinds of travel unchanged', async () => {
  const posts = [down()]
  const { service } = await showTile(RegistryOffers, {
    answer: ({ method }) => (method === 'POST' ? posts.shift() : undefined),
    change: ({ settings }) => (settings.travelNeeds = { cruises: 0, safari: 1, hotels_resorts: null }),
  })
  const save = screen.getByRole<HTMLButtonElement>('button', { name: 'Save' })
  await userEvent.dblClick(screen.getByLabelText('Cruises'))
  expect(save.disabled).toBe(true)
  await userEvent.click(screen.getByLabelText('Cruises'))
  await userEvent.click(save)
  await screen.findByText(/not saved/)
  await userEvent.click(save)
  await screen.findByText('Changes saved')
  expect([service.couple.settings.travelNeeds, save.disabled]).toEqual([
    { cruises: true, safari: true, hotels_resorts: null },
    true,
  ])
})

it('switches the charity programme back after a failure, and on after a success', async () => {
  const posts = [down()]
  const { service } = await showTile(WishvaleGivesActivity, {
    answer: ({ method }) => (method === 'POST' ? posts.shift() : undefined),
  })
  await userEvent.click(theSwitch(/Gives/))
  await screen.findByText(/not saved/)
  await vi.waitFor(() => expect(theSwitch(/Gives/).checked).toBe(false))
  await userEvent.click(theSwitch(/Gives/))
  await screen.findByText('Changes saved')
  expect([theSwitch(/Gives/).checked, service.couple.settings.payment_type.use_wv_gives]).toEqual([
    true,
    true,
  ])
})

it('shows the charity programme as the partner has just switched it', async () => {
  const { service, router, unmount } = await showTile(WishvaleGivesActivity)
  unmount()
  service.couple.settings.payment_type.use_wv_gives = true
  render(WishvaleGivesActivity, { global: { plugins: [router] } })
  await vi.waitFor(() => expect(theSwitch(/Gives/).checked).toBe(true))
})
