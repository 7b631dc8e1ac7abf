/*
 * Checks when a guest who is about to leave is reminded of the gift, and what the reminder's
 * dialog can do. Some tests call mayRemind or useAbandonWatch directly with a session of their
 * own; the others open the shop through showReminder, which triggers the dialog by moving the
 * mouse out of the page. The marks in local storage decide whether a reminder may still come, so
 * they also serve as proof that none was shown.
 */
import { cleanup, fireEvent, screen, waitFor } from '@testing-library/vue'
import { afterEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { changeNames } from '@service/records/facts'
import { dialog, press, setSession, showShop } from '@tests/support/areas/shop'
import { productAnalytics } from '@/platform/tracking/analytics'
import { mayRemind } from './mayRemind'
import { useAbandonWatch } from './useAbandonWatch'

const armed = { isUsUsd: true, use_abandon_popup: true, need_gdpr: true }
/**
 * The watch listens for this event on the root element and reacts at once, so no test has to sit
 * out the idle time.
 */
const leavePage = () => fireEvent.mouseLeave(document.documentElement)

async function showReminder(setting: Parameters<typeof showShop>[0] = {}) {
  const shop = await showShop({ session: armed, ...setting })
  await leavePage()
  await screen.findByText('You’re almost there!')
  return shop
}

afterEach(() => void vi.useRealTimers())

it.each([
  [{}, '', true],
  [{ user_view: true }, '', false],
  [{ preview_status: true }, '', false],
  [{ need_gdpr: false }, '', false],
  [{ isUsUsd: false }, '', false],
  [{}, 'giftAdded', false],
  [{}, 'abandonShown', false],
])('with %j and the mark "%s" reminds: %s', (session, mark, reminds) => {
  setSession({ ...armed, ...session })
  localStorage.setItem(mark, 'true')
  expect(mayRemind()).toBe(reminds)
})

it('waits for some time without activity, and then stops its timer', async () => {
  vi.useFakeTimers()
  // Without focus the poll, which looks every 1.5 seconds, would show the reminder long before the
  // idle time is over.
  vi.spyOn(document, 'hasFocus').mockReturnValue(true)
  setSession({ ...armed, abandon_popup_wait_time: 10 })
  // The scope owns the watch, as a component would outside a test.
  const showAbandon = effectScope().run(useAbandonWatch)!
  vi.advanceTimersByTime(9000)
  // The click at 9 seconds starts the 10 seconds anew: at 18 seconds only 9 have passed, and at 19
  // the reminder is due.
  await fireEvent.click(document.body)
  vi.advanceTimersByTime(9000)
  expect(showAbandon.value).toBe(false)
  vi.advanceTimersByTime(1000)
  // Showing it sets the mark, so mayRemind turns false, and stops both the idle timer and the
  // poll, so no timer is left.
  expect([showAbandon.value, mayRemind(), vi.getTimerCount()]).toEqual([true, false, 0])
})

it('stops polling when the page is left', async () => {
  await showShop({ session: armed })
  cleanup()
  await leavePage()
  // A watch that was still running would have set the mark abandonShown, and this would be false.
  expect(mayRemind()).toBe(true)
})

it('checks out once although the tracker never answers, and shows names as text', async () => {
  // The mock never calls back, so a checkout that waited for the tracker alone would never go on.
  vi.spyOn(productAnalytics, 'track').mockReturnValue(true)
  const leave = vi.spyOn(location, 'assign').mockReturnValue()
  const { sent } = await showReminder({
    cart: [['Surf', 55, 1]],
    change: (couple) => changeNames(couple, [{ fname: '<b>Ana</b>' }]),
  })
  // The tags are found as text, so the name was not inserted as HTML.
  await dialog().findByText('Complete your gift for <b>Ana</b> & Ben.')
  await press('Checkout')
  await press('Checkout')
  await waitFor(() => expect(leave).toHaveBeenCalledOnce())
  expect(sent('/cart/verify')).toHaveLength(1)
})

it('offers no checkout that the cart would not', async () => {
  await showReminder({ cart: [['Any Amount', 5, 1]] })
  expect(dialog().getByRole('button', { name: 'Checkout' })).toHaveProperty('disabled', true)
})

it('accepts a US phone number for a reminder', async () => {
  const { sent } = await showReminder()
  for (const [typed, answer] of [
    ['call me', 'Phone number is too short'],
    ['', 'Please add your phone number'],
    ['555-0142', 'Please add a valid US phone number (XXX) XXX-XXXX'],
    ['(831) 555-0142!', /We will send you a reminder/],
  ] as const) {
    await fireEvent.update(dialog().getByLabelText('Phone'), typed)
    await press('Submit')
    await dialog().findByText(answer)
  }
  // The three refused entries sent nothing, and the stray "!" was removed from the accepted one.
  expect(sent('/phone/reminder')).toEqual([{ user_id: 4711, phone: '(831) 555-0142' }])
})

it('gives the form back with the typed number if nobody knows whether the reminder was sent', async () => {
  const { connection, sent } = await showReminder()
  connection.losesChanges = '/phone/reminder'
  await fireEvent.update(dialog().getByLabelText('Phone'), '831-555-0142')
  await press('Submit')
  await dialog().findByText(/Some Error occurred/)
  connection.losesChanges = false
  // The form returns only after the error, so the field has to be waited for.
  await waitFor(() => expect(dialog().getByLabelText('Phone')).toHaveProperty('value', '831-555-0142'))
  await press('Submit')
  await dialog().findByText(/We will send you a reminder/)
  // The first attempt did go out and only its outcome is unknown, so submitting again sends a
  // second request.
  expect(sent('/phone/reminder')).toHaveLength(2)
})
