/*
 * Checks how the couple's choice between keeping the suggested items and starting from scratch
 * reaches the service, and when the dialog emits finish or close. Each test opens the dialog
 * against a local service whose record it can change at any moment, as a partner on another phone
 * would. Requests are counted at the service and the emitted events at the view, so a test sees
 * both what was sent and what the parent was told.
 */
import { fireEvent, render, screen } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { productAnalytics } from '@/platform/tracking/analytics'
import * as dialogs from '@/platform/dialogs'
import { useItemsStore } from '../../store/items'
import WelcomePopUp from './WelcomePopUp.vue'

vi.mock('@/platform/dialogs', { spy: true })

const KEEP = 'Start With These Items'
const DROP = 'No Thanks'

// The tests count calls to the confirm dialog and to the tracking, so counts left by an earlier
// test would break them.
beforeEach(() => {
  vi.clearAllMocks()
  vi.spyOn(productAnalytics, 'track').mockReturnValue(false)
})

function open(hasAddedItems: boolean, answer?: Parameters<typeof signIn>[0]) {
  const { service, requests } = signIn(answer, 'new')
  service.couple.registry.hasAddedItems = hasAddedItems
  // Plays the parent that hides the dialog. It reads view, which is assigned when render returns,
  // so a finish emitted during render would throw here.
  const onFinish = () => void view.rerender({ show: false })
  const view = render(WelcomePopUp, { props: { show: true, onFinish } })
  const choices = () => requests.filter(({ path }) => path.startsWith('/users/registry/'))
  return { ...view, service, choices }
}

const button = (name: string) => screen.findByRole<HTMLButtonElement>('button', { name })

it('sends one choice for several taps', async () => {
  const { choices, emitted } = open(false)
  await fireEvent.click(await button(KEEP))
  // The first tap locks the other button as well, so keep and drop cannot both be sent.
  expect((await button(DROP)).disabled).toBe(true)
  await fireEvent.click(await button(DROP))
  await vi.waitFor(() => expect(emitted().finish).toHaveLength(1))
  expect(choices()).toHaveLength(1)
  await vi.waitFor(() => expect(useItemsStore().hasAddedItems).toBe(true))
  expect(productAnalytics.track).toHaveBeenCalledExactlyOnceWith('Tutorial - Keep Items', {
    Variant: 'Item Choice',
  })
})

// The columns after the name are: whether the couple has added items, the answer of the confirm
// dialog, and the number of choices sent. Answer 1 confirms and 2 declines; the 0 of the first row
// is never asked for.
it.each([
  ['not asked', false, 0, 1],
  ['asked, and sure', true, 1, 1],
  ['asked, and not sure', true, 2, 0],
])('starts from scratch: %s', async (_, hasAddedItems, answer, sent) => {
  vi.mocked(dialogs.askConfirm).mockResolvedValue(answer)
  const { choices, emitted } = open(hasAddedItems)
  await fireEvent.click(await button(DROP))
  // Waits for either ending: the button is gone after a success, or can be tapped again after a
  // refusal.
  await vi.waitFor(() =>
    expect(screen.queryByRole<HTMLButtonElement>('button', { name: DROP })?.disabled).not.toBe(true),
  )
  expect(dialogs.askConfirm).toHaveBeenCalledTimes(hasAddedItems ? 1 : 0)
  expect(choices()).toHaveLength(sent)
  expect(emitted().finish ?? []).toHaveLength(sent)
  if (sent) await vi.waitFor(() => expect(useItemsStore().hasItems).toBe(false))
})

it('asks about the items that the partner has added since the dialog opened', async () => {
  vi.mocked(dialogs.askConfirm).mockResolvedValue(2)
  const { service, choices } = open(false)
  const drop = await button(DROP)
  // Changed after the dialog has rendered, so the question appears only if the tap looks at the
  // current record.
  service.couple.registry.hasAddedItems = true
  await fireEvent.click(drop)
  await vi.waitFor(() => expect(drop.disabled).toBe(false))
  expect([vi.mocked(dialogs.askConfirm).mock.calls.length, choices()]).toEqual([1, []])
})

// Two failures in a row show that the buttons work again after each one; the third tap gets
// through because isDown is read anew for each request.
it.each([KEEP, DROP])('stays open when "%s" fails, until it works', async (choice) => {
  let isDown = true
  const { emitted, choices } = open(false, ({ url }) =>
    isDown && url.includes('/users/registry/') ? new Response('', { status: 500 }) : undefined,
  )
  await fireEvent.click(await button(choice))
  expect((await screen.findByRole('alert')).textContent).toContain('please try again')
  await fireEvent.click(await button(choice))
  await vi.waitFor(() => expect(choices()).toHaveLength(2))
  await screen.findByRole('alert')
  expect(emitted().finish).toBeUndefined()
  isDown = false
  await fireEvent.click(await button(choice))
  await vi.waitFor(() => expect(emitted().finish).toHaveLength(1))
})

it('closes when the partner has answered on another phone', async () => {
  const { service, emitted } = open(false)
  // The dialog must have shown its items first; otherwise this would test opening without items.
  await button(KEEP)
  service.couple.registry.items = []
  await useItemsStore().load()
  await vi.waitFor(() => expect(emitted().finish).toHaveLength(1))
})

it('distinguishes the close button from other ways to close it, and closes at once without items', async () => {
  const { emitted, service, unmount } = open(false)
  await button(KEEP)
  await fireEvent.keyDown(document, { key: 'Escape' })
  expect(productAnalytics.track).not.toHaveBeenCalled()
  await fireEvent.click(await button('Close'))
  expect(productAnalytics.track).toHaveBeenCalledExactlyOnceWith('Tutorial - Click X', { Variant: 'Default' })
  // Escape and the button each emit close. This parent does not react to it, so the dialog is
  // still there for the second one.
  expect(emitted().close).toHaveLength(2)
  unmount()

  service.couple.registry.items = []
  const { emitted: emittedNow } = render(WelcomePopUp, { props: { show: true } })
  await vi.waitFor(() => expect(emittedNow().finish).toHaveLength(1))
})
