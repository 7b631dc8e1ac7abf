/*
 * Renders the content area with a named screen and checks how it copes with a changed hash, a gift
 * list that is out of date and an entry that does not exist. The tests set `App.userData` and the
 * router's fields directly, after `openClassicPage` has prepared the page. Where `replaceHash` is
 * mocked, an attempt to leave the screen changes nothing and can be checked.
 */
import { render, screen } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { untilQuiet } from '@tests/support/localService'
import { App } from '../shell/app'
import { router } from '../shell/navigation/router'
import ContentArea from './ContentArea.vue'

it.each(['NotesItem', 'MessageComposeThanks', 'MessageComposeHoneymoon'] as const)(
  '%s follows its hash from one gift to another',
  async (component) => {
    openClassicPage('settled', { userData: { personal_user_confirmed: 1 } })
    vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
    // The test needs two gifts that both have an email and were not created by the couple.
    const [first, second] = App.userData.gifts.list.filter(({ email, usercreated }) => email && !usercreated)
    router.argument = first!.id
    render(ContentArea, { props: { component } })
    await screen.findByText(first!.giver!)
    // Only the argument changes while the component stays the same, so the screen has to follow
    // the router by itself.
    router.argument = second!.id
    await screen.findByText(second!.giver!)
    // Finding the second giver is not enough: the first one must have disappeared, too.
    expect(screen.queryByText(first!.giver!)).toBeNull()
  },
)

it.each(['GiftsItem', 'NotesItem', 'MessageComposeThanks'] as const)(
  '%s loads a list that is out of date before it says that the gift is missing, also after an error',
  async (component) => {
    // Used up by the first request for gifts. Later requests find the array empty and get no
    // special answer.
    const failures = [new Response('', { status: 500 })]
    openClassicPage('settled', {
      userData: { personal_user_confirmed: 1 },
      answer: ({ url }) => (url.includes('gifts_data') ? failures.shift() : undefined),
    })
    const leave = vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
    // Read before the next line empties the list; the giver can then only appear once the list has
    // been loaded again.
    const { id, giver } = App.userData.gifts.list.find(({ email }) => email)!
    App.userData.gifts = { list: [], needsRefresh: 1 }
    Object.assign(router, { recognizedPath: 'gifts/item', argument: id })
    render(ContentArea, { props: { component } })
    await screen.findByText(giver)
    // No failure left means that the error did occur, and no calls mean that the screen was not
    // left because of it.
    expect([failures.length, leave.mock.calls]).toEqual([0, []])
  },
)

it('leaves the form for a gift alone if the list that is out of date does not load', async () => {
  const { sent } = openClassicPage('settled', {
    answer: ({ url }) => (url.includes('gifts_data') ? new Response('', { status: 500 }) : undefined),
  })
  App.userData.gifts.needsRefresh = 1
  Object.assign(router, { recognizedPath: 'gifts/add', argument: '' })
  render(ContentArea, { props: { component: 'GiftsItem' } })
  await vi.waitFor(() => expect(sent('gifts_data')).toHaveLength(1))
  // Waits for requests that could follow the failed one, as the next check would otherwise pass
  // too early.
  await untilQuiet()
  // It would render the page again, which forgets that there are unsaved changes.
  expect(sent('appuserdata')).toEqual([])
})

it('says in the list that an entry does not open because it is not there', async () => {
  openClassicPage()
  const leave = vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
  router.argument = '77'
  const { rerender } = render(ContentArea, { props: { component: 'HotelEdit' } })
  // The mocked router does not move on, so the test switches to the list itself.
  await vi.waitFor(() => expect(leave).toHaveBeenCalledExactlyOnceWith('edit/hotels'))
  await rerender({ component: 'HotelLinks' })
  await screen.findByText(/not on this registry/)
  // The message belongs to the list that follows the failed opening and must not carry over to
  // another screen.
  await rerender({ component: 'Greeting' })
  expect(screen.queryByText(/not on this registry/)).toBeNull()
})
