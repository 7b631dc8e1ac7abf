/*
 * Exercises the form page: starting a form, its switch and deadline, suggested questions, the lock
 * that a reply brings, and sharing the address. A test opens the page with adjusted data or
 * failing requests, acts on it, and compares what is shown with the requests sent or the data
 * behind the page. Where a partner or a guest acts meanwhile, that data changes only after the
 * page has loaded, so the page still holds the older state.
 */
import { fireEvent, screen, waitFor } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { expect, it, vi } from 'vitest'
import { openGuests, press, refusing } from '@tests/support/areas/guestList'
import type { RsvpQuestion } from '@/shell/records/guests'
import { useUserStore } from '../../store/user'

const FAILED = 'An error occurred, please try again!'
const DIET = 'Do you have any dietary restrictions we should be aware of?'

const open = (setting: Partial<Parameters<typeof openGuests>[1]> = {}) =>
  openGuests('/guest/rsvp-form', { parties: [['Ada Reed']], ...setting })
const allowGuests = () => screen.findByLabelText<HTMLInputElement>('Allow guests to RSVP')
const deadline = () => screen.findByLabelText<HTMLInputElement>('Set RSVP Deadline')
const button = (text: string) => screen.getByText(text).closest('button')!
/**
 * fireEvent.update sets the value and fires input; the change event that a date field also emits
 * is dispatched separately.
 */
const pick = async (value: string) => {
  await fireEvent.update(await deadline(), value)
  ;(await deadline()).dispatchEvent(new Event('change'))
}
const addSuggestion = async (text: string) =>
  userEvent.click((await screen.findByText(text)).closest('li')!.querySelector('button')!)

it('starts a form, which a couple without guests cannot switch on', async () => {
  await open({ parties: [], change: (guests) => (guests.questions = []) })
  await press('Get Started')
  expect((await allowGuests()).disabled).toBe(true)
  screen.getByText('Guest List.')
  screen.getByText('Dropdown • 3 options')
  expect(screen.getAllByText('Delete')).toHaveLength(1)
})

it('shows the form that the partner has started meanwhile', async () => {
  let questions: RsvpQuestion[] = []
  const { guests, sent } = await open({
    parties: [],
    // The right side is evaluated first, so questions receives the prepared list before
    // guests.questions is emptied. Putting it back once “Get Started” is on screen plays the
    // partner's part.
    change: (guests) => void ([questions, guests.questions] = [guests.questions, []]),
  })
  await screen.findByText('Get Started')
  guests.questions = questions
  await press('Get Started')
  await screen.findByText('Dropdown • 3 options')
  expect(sent('start-new')).toEqual([])
})

it('does not show the form as off when only its settings fail to load', async () => {
  await open({ answer: refusing('get-settings') })
  await screen.findByText('There was an error loading!')
  expect(screen.queryByText('Allow guests to RSVP')).toBeNull()
})

it('reverts switch and deadline if they could not be saved', async () => {
  await open({
    change: ({ settings }) => (settings.deadline_date = '2099-3-5'),
    // Only POST requests fail, so the page can still load the settings to which it has to return.
    answer: ({ method }) => (method === 'POST' ? new Response(null, { status: 500 }) : undefined),
  })
  await userEvent.click(await allowGuests())
  await screen.findByText(FAILED)
  await waitFor(async () => expect((await allowGuests()).checked).toBe(true))

  await pick('2020-01-01')
  // deadlineDay pads the stored 2099-3-5 to 2099-03-05, the form that a date field accepts.
  await waitFor(async () => expect((await deadline()).value).toBe('2099-03-05'))
  screen.getByText('RSVP form will turn off on Thu Mar 05 2099')
})

it('closes with a past deadline, but not with a year that is still being typed', async () => {
  const { sent } = await open({ change: ({ settings }) => (settings.deadline_date = null) })
  // A date field can report a complete date while its year is still being typed. After a key
  // press, the change is therefore held back until blur: 2020-01-01 leaves the switch enabled at
  // first, and one request goes out in the end.
  await fireEvent.keyDown(await deadline(), { key: '0' })
  await pick('2020-01-01')
  expect((await allowGuests()).disabled).toBe(false)

  await fireEvent.blur(await deadline())
  screen.getByText('RSVP form was turned off on Wed Jan 01 2020')
  expect([(await allowGuests()).disabled, button('Share RSVP Form').disabled]).toEqual([true, true])
  await waitFor(() => expect(useUserStore().rsvp_url).toBeNull())
  expect(sent('set-deadline')).toEqual([{ deadline: '2020-01-01' }])
})

it('adds a suggestion, and offers it again once its question is deleted', async () => {
  const { guests } = await open()
  await addSuggestion(DIET)
  // The selector tells the two places apart: a question on the form is an h2, a suggestion on
  // offer a div.
  await screen.findByText(DIET, { selector: 'h2' })
  expect(screen.getAllByText(DIET)).toHaveLength(1)

  await userEvent.click(screen.getAllByText('Delete').at(-1)!)
  await press('Yes')
  await screen.findByText(DIET, { selector: 'div' })
  expect(guests.questions).toHaveLength(3)
})

it('locks itself when a reply has come in meanwhile', async () => {
  const alert = vi.fn()
  vi.stubGlobal('alert', alert)
  const { answers } = await open()
  await allowGuests()
  answers([1])
  await addSuggestion(DIET)
  await screen.findByText(/your form is now locked/)
  await waitFor(() => expect(alert).toHaveBeenCalledOnce())
  // FAILED is among them because a lock is not reported as a failure: useLockAlert replaces the
  // FormLockedError with a CalledOffError after its alert.
  for (const text of [FAILED, 'Add a custom question', 'Suggested Questions', /Every RSVP starts/])
    expect(screen.queryByText(text)).toBeNull()
  expect(screen.getAllByText<HTMLButtonElement>(/^(Edit|Delete)$/).every((one) => one.disabled)).toBe(true)
})

it('can be switched on again when the first reply came in just before it was switched off', async () => {
  vi.stubGlobal('alert', vi.fn())
  const { answers, guests } = await open()
  await allowGuests()
  answers([1])
  // The page does not know of the reply yet, so the switch still works. Adding the suggestion
  // brings the lock to light; after that, the form can be switched on, but not off again.
  await userEvent.click(await allowGuests())
  await addSuggestion(DIET)
  await screen.findByText(/your form is now locked/)
  await userEvent.click(await allowGuests())
  await waitFor(() => expect(guests.settings.rsvp_form_enabled).toBe(true))
  expect((await allowGuests()).disabled).toBe(true)
})

it('copies the address only when there is one, and says so only when it worked', async () => {
  const writeText = vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValueOnce(new Error('denied'))
  const { sent } = await open()
  const copy = async () => {
    await press('Share RSVP Form')
    await press('Copy URL')
  }
  await copy()
  await screen.findByText(FAILED)
  expect(screen.queryByText('RSVP form link copied')).toBeNull()
  writeText.mockResolvedValue()
  await copy()
  await screen.findByText('RSVP form link copied')
  expect(writeText).toHaveBeenLastCalledWith(expect.stringMatching(/\/rsvp\/anaandben$/))
  await waitFor(() => expect(sent('userlog')).toContainEqual({ activity: 'share_copy_url' }))

  // Changed in the store while the page is open, so the button has to follow the store.
  useUserStore().rsvp_url = null
  await press('Share RSVP Form')
  expect(button('Copy URL').disabled).toBe(true)
})
